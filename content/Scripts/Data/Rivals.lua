-- The rival teams of the arenas, by mode: nine heroes each, for whose way of fighting the player can prepare. He meets one team after the other.
-- name, told: in English, Chinese (both), Japanese, Korean, Russian, Turkish; in "told", {1} is the team's name and {2} what beats it, or who leads it.
-- rule: the number of the rule that holds against the team, if it has one of its own: the rule favours what "told" asks for.
-- front: how many of the nine fight at close range, if there are as many. takes: whether a hero may be in the team.
-- leads: the factor for the level of the first hero, who leads the others.

require "Logic/Lines"

local Usual = 5

local function of(field, value)
  return function(hero) return hero[field] == value end
end

-- A team of heroes from one world, whose ids have the same first three digits.
local function world(number, rule, name, front, told)
  return { name = name, rule = rule, front = front, told = told, takes = function(hero) return math.floor(hero.id / 100) == number end }
end

local elements = {
  earth = { "Earth", "大地", "大地", "地", "대지", "Земля", "Toprak" }, water = { "Water", "水", "水", "水", "물", "Вода", "Su" },
  fire = { "Fire", "火", "火", "火", "불", "Огонь", "Ateş" }, wind = { "Wind", "风", "風", "風", "바람", "Ветер", "Rüzgâr" },
  light = { "Light", "光", "光", "光", "빛", "Свет", "Işık" }, dark = { "Darkness", "黑暗", "黑暗", "闇", "어둠", "Тьма", "Karanlık" },
}

-- By element: the rule that makes it strong.
local hours = { earth = 20351, water = 20352, fire = 20353, wind = 20354, light = 20355, dark = 20356 }

local function element(name, beatenBy)
  return { name = elements[name], rule = hours[beatenBy], beatenBy = elements[beatenBy], front = Usual, takes = of("element", Lines.elements[name]) }
end

local function all()
  return true
end

return {
  -- The names of the elements, by number.
  ElementConfig = { elements.earth, elements.water, elements.fire, elements.wind, elements.light, elements.dark },

  RivalConfig = {
    -- Here it matters in which rows the player's heroes stand.
    hero = {
      { name = { "The Charge", "冲锋队", "衝鋒隊", "突撃隊", "돌격대", "Натиск", "Hücum" }, rule = 20341, front = 7, takes = all,
        told = { "Seven run at you at once: shields to the front!", "7人同时冲来：盾卫顶上！", "7人同時衝來：盾衛頂上！", "7人が一斉に突進してきます。盾役を前へ！", "일곱이 한꺼번에 달려옵니다. 방패를 앞으로!", "Семеро бегут разом: щиты вперёд!", "Yedisi birden koşuyor: kalkanlar öne!" } },
      { name = { "The Line", "阵线", "陣線", "戦列", "전열", "Шеренга", "Savaş Hattı" }, rule = 20343, front = Usual, takes = all,
        told = { "Five hold the front, four back them up from behind.", "5人守前，4人在后支援。", "5人守前，4人在後支援。", "前に5人、後ろから4人が支えます。", "다섯이 앞을 지키고 넷이 뒤에서 돕습니다.", "Пятеро держат строй, четверо помогают из-за спин.", "Beşi önü tutar, dördü arkadan destekler." } },
      { name = { "The Volley", "齐射队", "齊射隊", "一斉射撃", "일제사격", "Залп", "Yaylım" }, rule = 20342, front = 3, takes = all,
        told = { "Six strike from afar: your fastest to the front!", "6人远程出手：让最快的人顶上！", "6人遠程出手：讓最快的人頂上！", "6人が遠くから攻撃してきます。足の速い者を前へ！", "여섯이 멀리서 공격합니다. 빠른 영웅을 앞으로!", "Шестеро бьют издали: самых быстрых вперёд!", "Altısı uzaktan vurur: en hızlıların öne!" } },
    },
    -- Nine heroes of one world. Each world has its way of fighting.
    peakHero = {
      world(100, 20341, { "The North", "北境", "北境", "北の国", "북방", "Север", "Kuzey" }, 7,
        { "Seven come running: shields to the front!", "7个人一起冲来：盾卫顶上！", "7個人一起衝來：盾衛頂上！", "7人が突っ込んできます。盾役を前へ！", "일곱이 달려옵니다. 방패를 앞으로!", "Семеро бегут на вас: щиты вперёд!", "Yedisi koşarak geliyor: kalkanlar öne!" }),
      world(101, 20342, { "The Nile", "尼罗河", "尼羅河", "ナイル", "나일", "Нил", "Nil" }, 3,
        { "Six strike from afar: your fastest to the front!", "6人远远施法放箭：最快的人顶上！", "6人遠遠施法放箭：最快的人頂上！", "6人が遠くから魔法と矢を放ちます。足の速い者を前へ！", "여섯이 멀리서 마법과 화살을 씁니다. 빠른 영웅을 앞으로!", "Шестеро бьют издали: самых быстрых — вперёд!", "Altısı uzaktan büyü ve ok yağdırır: en hızlıların öne!" }),
      world(102, 20342, { "Olympus", "奥林匹斯", "奧林匹斯", "オリュンポス", "올림포스", "Олимп", "Olimpos" }, 4,
        { "Few there can take a blow: send your blades at them!", "他们大多经不起打：让剑士冲上去！", "他們大多經不起打：讓劍士衝上去！", "打たれ弱い者ばかりです。剣士を突っ込ませましょう！", "맞고 버티는 이가 적습니다. 검사를 보내세요!", "Мало кто там держит удар: клинки вперёд!", "Orada darbeye dayanan az: kılıçların saldırsın!" }),
      world(103, 20345, { "Middle Kingdom", "中原", "中原", "中原", "중원", "Срединное царство", "Orta Krallık" }, 6,
        { "Six hold the front. It is a long fight: bring healers.", "6人守前，3人治疗或施法：持久战，带上治疗者。", "6人守前，3人治療或施法：持久戰，帶上治療者。", "前に6人、後ろに3人の長期戦です。癒し手を連れて行きましょう。", "여섯이 앞을 지키는 긴 싸움입니다. 치유사를 데려가세요.", "Шестеро держат строй, бой долгий: возьмите лекарей.", "Altısı önde, üçü arkada: uzun sürer. Şifacı getir." }),
      world(104, 20343, { "Rising Sun", "日出之国", "日出之國", "日出づる国", "해 뜨는 나라", "Восходящее солнце", "Doğan Güneş" }, Usual,
        { "Four strike from behind five: bring archers.", "5人身后有4人出手：带上弓手。", "5人身後有4人出手：帶上弓手。", "5人の後ろから4人が攻撃してきます。射手を連れて行きましょう。", "다섯 뒤에서 넷이 공격합니다. 궁수를 데려가세요.", "Четверо бьют из-за спин пятерых: возьмите лучников.", "Dördü beşinin arkasından vurur: okçu getir." }),
    },
    -- Nine heroes of one element, which another element beats.
    worldPVP = {
      told = { "Nine of one element: {1}. What beats it: {2}.", "9人都是{1}属性，弱点是{2}。", "9人都是{1}屬性，弱點是{2}。", "9人とも{1}属性です。弱点は{2}です。", "아홉 모두 {1} 속성. 약점은 {2}.", "Девять одной стихии: {1}. Слабость: {2}.", "Dokuzu tek elementten: {1}. Onu yenen: {2}." },
      element("fire", "water"), element("earth", "wind"), element("light", "dark"), element("water", "earth"), element("wind", "fire"), element("dark", "light"),
    },
    -- A champion who is stronger than all others, and eight followers.
    adventurePVP = {
      { name = { "A champion's court", "主将与随从", "主將與隨從", "王者と従者", "챔피언과 부하들", "Чемпион и свита", "Şampiyon ve maiyeti" }, front = 6, takes = all, leads = 1.3,
        told = { "Their champion is {2}, stronger than the rest. Eight follow.", "主将是{2}，比谁都强，身后跟着8人。", "主將是{2}，比誰都強，身後跟著8人。", "王者は{2}。ひときわ強い相手です。従者は8人です。", "챔피언은 가장 강한 {2}. 부하 여덟이 따릅니다.", "Чемпион — {2}, сильнее всех. С ним восемь спутников.", "Şampiyon {2}, hepsinden güçlü. Sekizi de yanında." } },
    },
  },
}
