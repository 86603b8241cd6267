-- Who waits in the arenas, by battle: teams of nine, each with a way that one can prepare for. The player is offered one after the other.
-- name, told: in English, Chinese (both), Japanese, Korean, Russian, Turkish; in "told", {1} is the team's name and {2} what beats it.
-- front: so many of the nine fight at close quarters, if there are as many. takes: which heroes may come; answer: which beat them. leads: so many times the level of the others has the first.

require "Logic/Lines"

local Usual = 5

local function of(field, value)
  return function(hero) return hero[field] == value end
end

-- By the first three digits of its heroes.
local function world(number, name)
  return { name = name, front = Usual, takes = function(hero) return math.floor(hero.id / 100) == number end }
end

local elements = {
  earth = { "Earth", "大地", "大地", "地", "땅", "земля", "toprak" }, water = { "Water", "水", "水", "水", "물", "вода", "su" },
  fire = { "Fire", "火", "火", "火", "불", "огонь", "ateş" }, wind = { "Wind", "风", "風", "風", "바람", "ветер", "rüzgâr" },
  light = { "Light", "光", "光", "光", "빛", "свет", "ışık" }, dark = { "Darkness", "黑暗", "黑暗", "闇", "어둠", "тьма", "karanlık" },
}

local function element(name, beatenBy)
  return { name = elements[name], beatenBy = elements[beatenBy], answer = of("element", Lines.elements[beatenBy]), front = Usual, takes = of("element", Lines.elements[name]) }
end

local function all()
  return true
end

return {
  RivalConfig = {
    -- It is decided by who stands where.
    hero = {
      { name = { "The Charge", "冲锋队", "衝鋒隊", "突撃隊", "돌격대", "Натиск", "Hücum" }, front = 7, takes = all,
        told = { "Seven run at you at once: shields to the front!", "七人同时冲来：盾卫顶上！", "七人同時衝來：盾衛頂上！", "7人が一斉に突進。盾役を前へ！", "일곱이 한꺼번에 달려옵니다. 방패를 앞으로!", "Семеро бегут разом: щиты вперёд!", "Yedisi birden koşuyor: kalkanlar öne!" } },
      { name = { "The Line", "阵线", "陣線", "戦列", "전열", "Строй", "Saf" }, front = Usual, takes = all,
        told = { "Five hold the front, four strike from behind them.", "五人守前，四人在后出手。", "五人守前，四人在後出手。", "前に5人、後ろから4人が攻撃。", "다섯이 앞을 지키고 넷이 뒤에서 칩니다.", "Пятеро держат строй, четверо бьют из-за спин.", "Beşi önü tutar, dördü arkadan vurur." } },
      { name = { "The Volley", "齐射队", "齊射隊", "一斉射撃", "일제사격", "Залп", "Yaylım" }, front = 3, takes = all,
        told = { "Six strike from afar: your fastest to the front!", "六人远程出手：让最快的人顶上！", "六人遠程出手：讓最快的人頂上！", "6人が遠くから攻撃。足の速い者を前へ！", "여섯이 멀리서 칩니다. 빠른 영웅을 앞으로!", "Шестеро бьют издали: самых быстрых вперёд!", "Altısı uzaktan vurur: en hızlıların öne!" } },
    },
    -- Nine of one world.
    peakHero = {
      told = { "{1}: nine of one world, who fight better together.", "{1}：同一世界的九人，并肩更强。", "{1}：同一世界的九人，並肩更強。", "{1}：同じ世界の9人。共に戦うと強い。", "{1}: 한 세계의 아홉. 함께라서 더 강합니다.", "{1}: девять из одного мира, вместе сильнее.", "{1}: tek dünyadan dokuz kişi, birlikte daha güçlü." },
      world(100, { "The North", "北境", "北境", "北の国", "북방", "Север", "Kuzey" }),
      world(101, { "The Nile", "尼罗河", "尼羅河", "ナイル", "나일", "Нил", "Nil" }),
      world(102, { "Olympus", "奥林匹斯", "奧林匹斯", "オリュンポス", "올림포스", "Олимп", "Olimpos" }),
      world(103, { "Middle Kingdom", "中原", "中原", "中原", "중원", "Срединное царство", "Orta Krallık" }),
      world(104, { "Rising Sun", "日出之国", "日出之國", "日出づる国", "해 뜨는 나라", "Восходящее солнце", "Doğan Güneş" }),
    },
    -- Nine of one element, and the player has its answer at home.
    worldPVP = {
      told = { "Nine of one element: {1}. What beats it: {2}.", "九人同一属性：{1}。克制它的是：{2}。", "九人同一屬性：{1}。克制它的是：{2}。", "9人とも{1}属性。弱点は{2}。", "아홉 모두 {1} 속성. 약점은 {2}.", "Девять одной стихии: {1}. Её бьёт {2}.", "Dokuzu tek elementten: {1}. Onu yenen: {2}." },
      element("fire", "water"), element("earth", "wind"), element("light", "dark"), element("water", "earth"), element("wind", "fire"), element("dark", "light"),
    },
    -- One who is stronger than all, and his court.
    adventurePVP = {
      { name = { "A champion's court", "冠军与随从", "冠軍與隨從", "王者と従者", "챔피언과 부하들", "Чемпион и свита", "Şampiyon ve maiyeti" }, front = 6, takes = all, leads = 1.3,
        told = { "One champion, eight followers. They stay until you beat them.", "一名冠军，八名随从。击败他们才会离开。", "一名冠軍，八名隨從。擊敗他們才會離開。", "王者1人と従者8人。倒すまで立ちはだかる。", "챔피언 하나와 부하 여덟. 이길 때까지 비키지 않습니다.", "Чемпион и восемь спутников. Стоят, пока не победите.", "Bir şampiyon, sekiz takipçi. Yenene dek gitmezler." } },
    },
  },
}
