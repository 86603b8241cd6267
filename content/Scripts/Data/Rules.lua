-- Rules that hold for a whole battle: those of the tower's floors and those of a day. One of the player's heroes carries the rule as a skill, and the class of
-- its number does the work. The rules of the campaign's lands, 4000 + the land's number, put something on the field that the player can shoot: the wall carries
-- them, and Data/Monsters has the thing's figure and how many shots it takes. Their first numbers are the seconds until the next thing appears, and for which
-- it stays (0: until it is broken).
-- A line: number and name | picture and colour | numbers, with * where they grow with the player | description in English, simplified Chinese, Japanese,
-- Korean, Russian, Turkish, where {1} and {2} are the numbers.

require "Logic/Lines"

-- Rules that share a class: the second dragon's, those that favour a role in its row, and those that favour an element.
local classes = {
  [30202] = 30201, [20341] = 20314, [20342] = 20314, [20343] = 20314, [20344] = 20314, [20345] = 20314,
  [20351] = 20320, [20352] = 20320, [20353] = 20320, [20354] = 20320, [20355] = 20320, [20356] = 20320,
}

local function inAllLanguages(english, chinese, japanese, korean, russian, turkish)
  return { EN = english, CH = chinese, CT = Texts.Traditional(chinese), JA = japanese, KO = korean, RU = russian, TR = turkish }
end

local rules = {}
Lines.Each([[
30001 Sharp Blades/利刃 | swords red | 25 300011 | Your heroes strike {1}% harder. | 己方英雄攻击提高{1}%。 | 味方の英雄の攻撃が{1}%上がります。 | 아군 영웅의 공격이 {1}% 강해집니다. | Ваши герои бьют на {1}% сильнее. | Kahramanların %{1} daha sert vurur.
30002 Thick Skin/厚皮 | heart red | 30 300021 | Your heroes have {1}% more health. | 己方英雄生命提高{1}%。 | 味方の英雄の体力が{1}%増えます。 | 아군 영웅의 체력이 {1}% 늘어납니다. | У ваших героев на {1}% больше здоровья. | Kahramanlarının canı %{1} daha fazla.
30003 Bright Minds/明慧 | star violet | 30 300031 | Your heroes' magic is {1}% stronger. | 己方英雄魔攻提高{1}%。 | 味方の英雄の魔力が{1}%上がります。 | 아군 영웅의 마력이 {1}% 강해집니다. | Магия ваших героев на {1}% сильнее. | Kahramanlarının büyüsü %{1} daha güçlü.
30004 Nimble Hands/巧手 | glove green | 40 300041 | Your heroes' critical power: +{1}%. | 己方暴击威力提高{1}%。 | 味方の英雄の会心の威力が{1}%上がります。 | 아군 영웅의 치명타 위력이 {1}% 늘어납니다. | Сила крита ваших героев: +{1}%. | Kahramanlarının kritik gücü +%{1}.
30005 The Tower's Favour/塔之眷顾 | tower gold | 15 300051 | Your heroes are {1}% better in every way. | 己方英雄全属性提高{1}%。 | 味方の英雄の全能力が{1}%上がります。 | 아군 영웅의 모든 능력이 {1}% 오릅니다. | Ваши герои во всём лучше на {1}%. | Kahramanların her yönden %{1} daha iyi.
30006 Bare Chests/赤膊 | fist red | 40 -15 300061 | Your heroes strike {1}% harder, and are struck harder, too. | 己方英雄攻击提高{1}%，但也更易受伤。 | 味方の攻撃が{1}%上がりますが、受ける傷も深くなります。 | 아군의 공격이 {1}% 강해지지만 더 아프게 맞습니다. | Ваши герои бьют на {1}% сильнее, но и сами уязвимее. | Kahramanların %{1} daha sert vurur, ama daha çok yaralanır.
30007 Racing Thoughts/疾思 | clock teal | 15 20 300071 | Your heroes' magic is {1}% stronger, and their skills come {2}% sooner. | 己方英雄魔攻提高{1}%，技能快{2}%。 | 味方の魔力が{1}%上がり、スキルが{2}%早くなります。 | 아군의 마력이 {1}% 강해지고 스킬이 {2}% 빨라집니다. | Магия героев сильнее на {1}%, умения готовы на {2}% раньше. | Kahraman büyüsü %{1} güçlenir, becerisi %{2} hızlanır.
30008 Stone Armour/石甲 | armour steel | 35 -15 300081 | Your heroes suffer {1}% less, but they are slower. | 己方英雄受伤减少{1}%，但动作变慢。 | 味方の受ける傷が{1}%減りますが、動きは遅くなります。 | 아군이 받는 피해가 {1}% 줄지만 느려집니다. | Урон вашим героям меньше на {1}%, но они медлительны. | Kahramanların %{1} daha az yaralanır, ama yavaştır.
30009 Dancing Feet/舞步 | boot teal | 15 15 300091 | Your heroes dodge {1}% more blows and counter {2}% more. | 己方英雄闪避提高{1}%，反击提高{2}%。 | 味方の回避が{1}%、反撃が{2}%増えます。 | 아군의 회피가 {1}%, 반격이 {2}% 늘어납니다. | Герои чаще уклоняются (+{1}%) и контратакуют (+{2}%). | Kahramanlarının kaçınma şansı +%{1}, karşılık şansı +%{2}.
30010 Keen Eyes/锐目 | eye gold | 20 50 300101 | {1}% more of your heroes' hits are critical, and those hurt more. | 己方英雄暴击率提高{1}%，暴击更重。 | 味方の会心が{1}%増え、威力も上がります。 | 아군의 치명타가 {1}% 늘고 더 강해집니다. | Шанс крита ваших героев: +{1}%, и криты сильнее. | Kahramanların %{1} daha sık, daha sert kritik vurur.
30011 Veil of Light/光幕 | shield gold | 20 300111 | Your heroes suffer {1}% less. | 己方英雄受到的伤害减少{1}%。 | 味方の受けるダメージが{1}%減ります。 | 아군이 받는 피해가 {1}% 줄어듭니다. | Урон вашим героям меньше на {1}%. | Kahramanların %{1} daha az yaralanır.
30012 Hot Blood/热血 | flame red | 30 300121 | Your heroes attack {1}% faster. | 己方英雄攻速提高{1}%。 | 味方の攻撃が{1}%速くなります。 | 아군의 공격이 {1}% 빨라집니다. | Ваши герои атакуют на {1}% быстрее. | Kahramanların %{1} daha hızlı saldırır.
30015 Head Start/先手 | glass gold | 6 300151 | Nothing hurts your heroes for the first {1} seconds. | 最初{1}秒内己方英雄免疫伤害。 | 最初の{1}秒間、味方は傷つきません。 | 처음 {1}초 동안 아군은 다치지 않습니다. | Первые {1} сек. ваши герои неуязвимы. | İlk {1} saniye kahramanlarına bir şey olmaz.
30016 Old Wound/旧伤 | broken violet | 20 | The leader of this floor has lost {1}% of his health already. | 本层守卫已失去{1}%生命。 | この階の主は、すでに体力を{1}%失っています。 | 이 층의 파수꾼은 이미 체력의 {1}%를 잃었습니다. | Вожак этажа уже потерял {1}% здоровья. | Bu katın lideri canının %{1} kadarını yitirmiş.
30017 Late Guest/迟来之客 | person teal | - | A hero who stayed at home comes to help. | 一名留守的英雄前来助阵。 | 留守番の英雄が助けに来ます。 | 집에 남은 영웅이 도우러 옵니다. | На помощь придёт герой, оставшийся дома. | Evde kalan bir kahraman yardıma gelir.
30019 One More Breath/一息尚存 | ghost teal | 6 | Your last hero fights on for {1} seconds after his fall. | 最后一名英雄倒下后仍战斗{1}秒。 | 最後の英雄は倒れても{1}秒戦い続けます。 | 마지막 영웅은 쓰러진 뒤에도 {1}초 싸웁니다. | Последний герой сражается ещё {1} сек. после гибели. | Son kahraman düştükten sonra {1} saniye daha savaşır.
30020 Sealed Graves/封墓 | bone steel | - | Whomever your heroes kill stays down. | 被己方英雄击倒者无法重生。 | 味方が倒した敵は蘇りません。 | 아군이 쓰러뜨린 적은 되살아나지 못합니다. | Кого сразят ваши герои, тот не восстанет. | Kahramanlarının devirdiği bir daha kalkmaz.
30022 Turned Coat/倒戈 | flag green | 50 | Somebody whom you beat below fights for you, at half his strength. | 下层败将以一半之力为你而战。 | 下の階で倒した敵が、半分の力で味方します。 | 아래층에서 꺾은 적이 절반의 힘으로 함께 싸웁니다. | Побеждённый внизу враг бьётся за вас вполсилы. | Aşağıda yendiğin biri yarı gücüyle senin için savaşır.
30023 Plain Folk/凡人之力 | people green | 30 300231 | All but your five best magicians are {1}% better in every way. | 除魔攻最高的5人外，其余英雄全属性提高{1}%。 | 魔力上位5人以外の味方は{1}%強くなります。 | 마력 상위 다섯을 뺀 모두가 {1}% 강해집니다. | Все, кроме пяти лучших магов, сильнее на {1}%. | En iyi beş büyücün dışında takımın %{1} daha güçlü.
30103 Free Will/自由意志 | wing gold | - | Nothing holds your heroes up: no stun, no fear, no push. | 己方英雄免疫控制。 | 味方は気絶も恐怖も受けません。 | 아군은 기절도 공포도 겪지 않습니다. | Ваших героев не оглушить, не напугать, не столкнуть. | Kahramanların sersemlemez, korkmaz, itilmez.
30104 All in Light/万物归光 | sun gold | 0 5 | All your heroes are of light. | 己方英雄全部化为光属性。 | 味方は全員、光属性になります。 | 아군 모두가 빛 속성이 됩니다. | Стихия всех ваших героев — свет. | Bütün kahramanların ışık elementinden.
30109 Empty Armour/空甲 | helm steel | - | This floor's guard has had a long day: he falls by himself. | 本层守卫心灰意冷，自行倒下。 | この階の番人は疲れ果て、自ら倒れます。 | 이 층의 파수꾼은 지쳐서 스스로 쓰러집니다. | Страж этажа от всего устал и падает сам. | Bu katın bekçisi bezmiş: kendiliğinden düşer.
30111 Burning Air/燃烧之气 | torch red | 30 301111 3 | Everyone of fire is {1}% stronger, friend or foe. | 双方火属性者实力提高{1}%。 | 火属性は敵も味方も{1}%強くなります。 | 불 속성은 적도 아군도 {1}% 강해집니다. | Все огненные сильнее на {1}%: и свои, и чужие. | Ateşten olan herkes %{1} daha güçlü, dost da düşman da.
30201 Dragon of Mercy/慈悲之龙 | heal teal | 40 40 0 0 0 0 | When one of your heroes is badly hurt, a dragon heals all, once. | 己方英雄重伤时，神龙治愈全队一次。 | 味方が深手を負うと、竜が一度だけ全員を癒します。 | 아군이 크게 다치면 용이 한 번 모두를 치유합니다. | Когда кто-то из ваших тяжело ранен, дракон разок исцелит всех. | Bir kahramanın ağır yaralanınca ejderha hepsini bir kez iyileştirir.
30202 Dragon of Wrath/震怒之龙 | meteor red | 0 0 50 30 0 1 | When an enemy has lost half its health, a dragon burns them all, once. | 敌人失去一半生命时，神龙灼烧全体敌人一次。 | 敵の体力が半分になると、竜が一度だけ全員を焼きます。 | 적의 체력이 절반이 되면 용이 한 번 모두를 불태웁니다. | Когда враг потеряет половину здоровья, дракон разок сожжёт всех. | Bir düşman canının yarısını yitirince ejderha hepsini bir kez yakar.
30301 No Mercy/无情 | skull red | 40 303011 | Your heroes are {1}% better in every way, but can't heal. | 己方英雄全属性提高{1}%，但治疗无效。 | 味方の能力が{1}%上がりますが、回復できません。 | 아군이 {1}% 강해지지만 치유할 수 없습니다. | Ваши герои сильнее на {1}%, но лечить не могут. | Kahramanların %{1} daha güçlü, ama iyileştiremez.
30302 Thin Air/稀薄之气 | cloud steel | 0 15 303021 | Your heroes are {2}% weaker up here. | 空气稀薄，己方英雄实力降低{2}%。 | 高所の薄い空気で、味方は{2}%弱くなります。 | 높은 곳이라 아군이 {2}% 약해집니다. | Здесь, наверху, ваши герои слабее на {2}%. | Bu yükseklikte kahramanların %{2} daha zayıf.
30303 The Tower Bows/塔之臣服 | crown gold | 30 303031 | Your heroes are {1}% better in every way. | 己方英雄全属性提高{1}%。 | 味方の英雄の全能力が{1}%上がります。 | 아군 영웅의 모든 능력이 {1}% 오릅니다. | Ваши герои во всём лучше на {1}%. | Kahramanların her yönden %{1} daha iyi.
30304 Warm Hands/暖手 | heart gold | 50 0 303041 | Your heroes heal {1}% better. | 己方英雄治疗提高{1}%。 | 味方の回復量が{1}%増えます。 | 아군의 치유가 {1}% 강해집니다. | Ваши герои лечат на {1}% лучше. | Kahramanların %{1} daha iyi iyileştirir.

20001 Home Ground/主场 | home gold | 20 | Your heroes are {1}% better in every way. | 己方英雄全属性提高{1}%。 | 味方の英雄の全能力が{1}%上がります。 | 아군 영웅의 모든 능력이 {1}% 오릅니다. | Ваши герои во всём лучше на {1}%. | Kahramanların her yönden %{1} daha iyi.
20301 Empty Walls/空城 | person steel | - | Your heroes sleep in: gun, cards and fairies will have to do. | 今日英雄都在睡觉，只靠火枪、卡牌与精灵。 | 今日、英雄はみな眠っています。銃とカードと妖精だけで戦います。 | 오늘은 영웅들이 잡니다. 총, 카드, 요정으로 싸웁니다. | Сегодня герои спят: только ружьё, карты и феи. | Bugün kahramanların uyuyor: iş silah, kart ve perilerde.
20302 Wet Powder/火药受潮 | rain steel | - | Your gun is silent today. | 今日火枪哑火。 | 今日は銃が撃てません。 | 오늘은 총을 쏠 수 없습니다. | Сегодня ваше ружьё молчит. | Bugün silahın susuyor.
20303 Sealed Hand/封印之手 | lock violet | - | No cards today. | 今日无法使用卡牌。 | 今日はカードが使えません。 | 오늘은 카드를 쓸 수 없습니다. | Сегодня без карт. | Bugün kart yok.
20304 Sleepy Fairies/精灵打盹 | sleep teal | - | Your fairies only watch today. | 今日精灵只观战。 | 今日は妖精は見ているだけです。 | 오늘은 요정이 구경만 합니다. | Сегодня феи только смотрят. | Bugün perilerin yalnızca izliyor.
20305 Early Hour/清晨 | bell steel | 15 25 | For the first {1} seconds all heroes are {2}% weaker. | 最初{1}秒内所有英雄实力降低{2}%。 | 最初の{1}秒間、英雄は{2}%弱くなります。 | 처음 {1}초 동안 모든 영웅이 {2}% 약해집니다. | Первые {1} сек. все герои слабее на {2}%. | İlk {1} saniye bütün kahramanlar %{2} daha zayıf.
20306 Quick Start/快攻 | fast gold | 50 | All skills are half ready at the start. | 开场时所有技能已就绪一半。 | 開始時、すべてのスキルが半分たまっています。 | 시작할 때 모든 스킬이 절반 준비되어 있습니다. | В начале все умения наполовину готовы. | Başlangıçta bütün beceriler yarı hazır.
20307 Old Stones/老城墙 | wall steel | 6000* | The wall has exactly {1} health today. | 今日城墙生命固定为{1}。 | 今日の城壁の体力は{1}ちょうどです。 | 오늘 성벽의 체력은 정확히 {1}입니다. | Сегодня у стены ровно {1} здоровья. | Bugün surun canı tam {1}.
20308 Guest of Honour/贵宾 | medal gold | 15 0 | Your heroes are {1}% better than usual. | 己方英雄比平时强{1}%。 | 味方の英雄はいつもより{1}%強くなります。 | 아군 영웅이 평소보다 {1}% 강해집니다. | Ваши герои лучше обычного на {1}%. | Kahramanların her zamankinden %{1} daha iyi.
20311 Fair Blows/公平一击 | target gold | 250* | Where their element beats yours, each of your blows deals exactly {1}. | 属性被克制的攻击固定造成{1}伤害。 | 不利な属性での攻撃は{1}ちょうどのダメージです。 | 불리한 속성에는 정확히 {1}의 피해를 줍니다. | Стихия врага сильнее? Удар — ровно {1}. | Seni yenen elemente her vuruşun tam {1} hasar verir.
20312 Sharp Day/锋芒之日 | sword red | 25 | All heroes strike {1}% harder. | 所有英雄攻击提高{1}%。 | すべての英雄の攻撃が{1}%上がります。 | 모든 영웅의 공격이 {1}% 강해집니다. | Все герои бьют на {1}% сильнее. | Bütün kahramanlar %{1} daha sert vurur.
20313 Long Day/漫长之日 | heart green | 150 | All heroes have 50% more health. | 所有英雄生命提高一半。 | すべての英雄の体力が1.5倍になります。 | 모든 영웅의 체력이 1.5배가 됩니다. | У всех героев в полтора раза больше здоровья. | Bütün kahramanların canı bir buçuk kat.
20314 Day of Shields/盾卫之日 | shield steel | 3 35 | Guards are {2}% better in every way. | 盾卫全属性提高{2}%。 | 盾役の全能力が{2}%上がります。 | 수호자의 모든 능력이 {2}% 오릅니다. | Стражи во всём лучше на {2}%. | Muhafızlar her yönden %{2} daha iyi.
20341 Shield Wall/盾墙 | helm gold | 4 200 | Guards in your front row are three times as strong. | 前排的盾卫实力提升至3倍。 | 前列の盾役は3倍強くなります。 | 앞줄의 수호자가 세 배 강해집니다. | Стражи в вашем переднем ряду втрое сильнее. | Ön sıradaki muhafızların üç kat güçlü.
20342 Cold Steel/白刃战 | swords gold | 4 100 | Blades in your front row are twice as strong. | 前排的剑士实力翻倍。 | 前列の剣士は2倍強くなります。 | 앞줄의 검사가 두 배 강해집니다. | Клинки в вашем переднем ряду вдвое сильнее. | Ön sıradaki kılıçların iki kat güçlü.
20343 Clear View/视野开阔 | bow gold | 4 100 | Archers in your back row are twice as strong. | 后排的弓手实力翻倍。 | 後列の射手は2倍強くなります。 | 뒷줄의 궁수가 두 배 강해집니다. | Лучники в вашем заднем ряду вдвое сильнее. | Arka sıradaki okçuların iki kat güçlü.
20344 Charged Air/灵气充盈 | staff gold | 4 100 | Mages in your middle row are twice as strong. | 中排的法师实力翻倍。 | 中列の魔道士は2倍強くなります。 | 가운뎃줄의 마법사가 두 배 강해집니다. | Маги в вашем среднем ряду вдвое сильнее. | Orta sıradaki büyücülerin iki kat güçlü.
20345 Long Fight/持久战 | heal gold | 4 100 | Healers in your back row are twice as strong. | 后排的治疗者实力翻倍。 | 後列の癒し手は2倍強くなります。 | 뒷줄의 치유사가 두 배 강해집니다. | Лекари в вашем заднем ряду вдвое сильнее. | Arka sıradaki şifacıların iki kat güçlü.
20351 Hour of Earth/大地之时 | mountain green | 1 100 | Your heroes of earth are twice as strong. | 大地属性的英雄实力翻倍。 | 地属性の英雄は2倍強くなります。 | 대지 속성 영웅이 두 배 강해집니다. | Ваши герои земли вдвое сильнее. | Toprak kahramanların iki kat güçlü.
20352 Hour of Water/水之时 | drop blue | 2 100 | Your heroes of water are twice as strong. | 水属性的英雄实力翻倍。 | 水属性の英雄は2倍強くなります。 | 물 속성 영웅이 두 배 강해집니다. | Ваши герои воды вдвое сильнее. | Su kahramanların iki kat güçlü.
20353 Hour of Fire/火之时 | flame red | 3 100 | Your heroes of fire are twice as strong. | 火属性的英雄实力翻倍。 | 火属性の英雄は2倍強くなります。 | 불 속성 영웅이 두 배 강해집니다. | Ваши герои огня вдвое сильнее. | Ateş kahramanların iki kat güçlü.
20354 Hour of Wind/风之时 | tornado teal | 4 100 | Your heroes of wind are twice as strong. | 风属性的英雄实力翻倍。 | 風属性の英雄は2倍強くなります。 | 바람 속성 영웅이 두 배 강해집니다. | Ваши герои ветра вдвое сильнее. | Rüzgâr kahramanların iki kat güçlü.
20355 Hour of Light/光之时 | star gold | 5 100 | Your heroes of light are twice as strong. | 光属性的英雄实力翻倍。 | 光属性の英雄は2倍強くなります。 | 빛 속성 영웅이 두 배 강해집니다. | Ваши герои света вдвое сильнее. | Işık kahramanların iki kat güçlü.
20356 Hour of Darkness/黑暗之时 | moon violet | 6 100 | Your heroes of darkness are twice as strong. | 黑暗属性的英雄实力翻倍。 | 闇属性の英雄は2倍強くなります。 | 어둠 속성 영웅이 두 배 강해집니다. | Ваши герои тьмы вдвое сильнее. | Karanlık kahramanların iki kat güçlü.
20319 Equals/平等 | people steel | - | All heroes are as strong as the weakest. | 所有英雄与最弱者同等。 | すべての英雄が、最も弱い者と同じ強さになります。 | 모든 영웅이 가장 약한 영웅과 같아집니다. | Все герои равны слабейшему. | Bütün kahramanlar en zayıfı kadar güçlü.
20320 Day of Winds/风之日 | tornado teal | 4 30 | Everyone of wind is {2}% stronger, friend or foe. | 双方风属性者实力提高{2}%。 | 風属性は敵も味方も{2}%強くなります。 | 바람 속성은 적도 아군도 {2}% 강해집니다. | Стихия ветра у всех сильнее на {2}%. | Rüzgârdan olan herkes %{2} daha güçlü.
20326 Sundown/日落 | moon violet | 85 | After {1} seconds the boss kills everyone. Hurry! | {1}秒后首领终结一切，务必抢先。 | {1}秒後、ボスが味方を全滅させます。急ぎましょう。 | {1}초가 지나면 보스가 모두 쓰러뜨립니다. 서두르세요. | Через {1} сек. босс убьёт всех. Успейте раньше. | {1} saniye sonra boss herkesi öldürür. Hızlı ol.
20329 Underdog/以弱胜强 | arrow gold | 4 60 | For each level the boss is above you, your side hits {1}% harder. | 首领每高你一级，全体攻击提高{1}%。 | ボスのレベルが1高いごとに、味方が{1}%強くなります。 | 보스가 한 레벨 높을 때마다 모두 {1}% 강해집니다. | За каждый уровень, на который босс выше, все бьют сильнее на {1}%. | Bossun senden yüksek olduğu her seviye için herkes %{1} daha sert vurur.
20331 Thorny Ground/荆棘之地 | spikes red | 20 | Thorns take {1}% of every hero's health at the start. | 开场时荆棘夺去每位英雄{1}%生命。 | 開始時、棘がすべての英雄の体力を{1}%奪います。 | 시작할 때 가시가 모든 영웅의 체력 {1}%를 앗아갑니다. | В начале шипы отнимают у каждого героя {1}% здоровья. | Başta dikenler her kahramanın canının %{1} kadarını alır.

4001 Your Door/你的门 | oakdoor gold | 5 60 45 25 3 10 5 | They steal your door! Tap it, and it falls on them. | 他们偷走了你的门！点它，门就砸在他们身上。 | 扉が盗まれます！タップして敵の上に落としましょう。 | 문을 훔쳐 갑니다! 탭하면 적들 위로 떨어집니다. | Крадут дверь! Коснитесь её, и она упадёт на них. | Kapını söküp götürüyorlar! Dokun, üstlerine düşsün.
4002 Giant Spoons/大汤勺 | cup gold | 0 0 6 12 12 6 | Shoot a giant spoon while enemies are on it: they fly into the soup! | 趁敌人走在大汤勺上时射汤勺，他们就会飞进汤锅！ | 大きなさじに乗ったところを撃てば、敵はスープの中へ飛んでいきます！ | 커다란 숟가락에 올라탄 순간 쏘면 수프 속으로 날아갑니다! | Стреляйте в большую ложку, когда на ней враги: полетят в суп! | Düşmanlar üstündeyken dev kaşığı vur, çorbaya uçsunlar!
4003 Burning Glass/聚光镜 | sun gold | 40 1035 15 9 9 70 14 12 | The sunbeam follows your taps. Hold it on them until they burn! | 光斑跟着你点的地方走。照住敌人，直到他们烧起来！ | 光の点はタップした所へ動きます。敵に当て続けて燃やしましょう！ | 햇빛이 누른 곳을 따라갑니다. 적이 탈 때까지 비추세요! | Солнечное пятно идёт за вашими касаниями. Держите его на врагах, пока не загорятся! | Güneş ışığı dokunduğun yere gider. Yanana dek düşmanların üstünde tut!
4004 Great Wave/大浪 | wave blue | 10 7 50 8 | Waves damage your wall, and enemies ride on them. Shoot a wave where they ride: it takes them back. | 海浪会打坏城墙，还会送来敌人。射他们脚下的浪，海水就把他们卷回去。 | 波は城壁を壊し、敵も運んできます。乗っている所を撃てば、波が連れ帰ります。 | 파도는 성벽을 부수고 적도 실어 옵니다. 적이 탄 곳을 쏘면 물이 도로 데려갑니다. | Волны бьют по стене и несут врагов. Стреляйте в волну под ними, и она унесёт их назад. | Dalgalar suru yıkıyor, düşmanı taşıyor. Dalgada durdukları yeri vur, su geri götürsün.
4005 Great Snowball/大雪球 | frost blue | 2 0 130 16 12 1.2 3.2 5 4005 6 | The snowball bowls them over by the row. Let it come to the line, then hit it! | 雪球能撞倒他们一整排。等它滚到线上，再打！ | 雪玉は敵を列ごとなぎ倒します。線まで引きつけてから撃ちましょう！ | 눈덩이는 적을 줄줄이 쓰러뜨립니다. 선까지 오게 두었다가 치세요! | Ком валит их целыми рядами. Дайте ему докатиться до полосы — и бейте! | Kartopu onları sıra sıra devirir. Çizgiye gelmesini bekle, sonra vur!
4006 The Court/法庭 | hammer gold | 1 0 14 6 50 9 .65 8 9 | Shots wake the judges, and their hammer falls where it is loudest. Make the noise among your enemies, not at your wall. | 射击会吵醒法官，法槌落在最吵的地方。把吵闹声引到敌群里，别在城墙边。 | 撃つと裁判官が目を覚まし、いちばんうるさい所に槌が落ちます。城壁ではなく敵の中で騒がせましょう。 | 사격은 재판관을 깨우고, 망치는 가장 시끄러운 곳에 떨어집니다. 성벽이 아니라 적들 사이에서 소란을 일으키세요. | Выстрелы будят судей, и молот падает туда, где громче всего. Пусть шумно будет среди врагов, а не у стены. | Atışlar yargıçları uyandırır, tokmak en gürültülü yere iner. Gürültü surda değil, düşmanların arasında kopsun.
4007 Fire Toads/火蟾 | meteor red | 2.5 10 100 34 4007 4 | Shoot a toad: he spits lava down his ditch, over everybody there. Then he has to catch his breath. | 射哪只蟾蜍，它就把岩浆吐进那条沟，淹没里面的敌人，然后得喘口气。 | カエルを撃つと、その溝に溶岩を吐いて敵を押し流します。そのあとは一休み。 | 두꺼비를 쏘면 도랑으로 용암을 뱉어 모두 덮치고, 잠시 숨을 고릅니다. | Выстрелите в жабу, и она плюнет лавой по своему руслу на всех, кто там. Потом ей нужно отдышаться. | Bir kurbağayı vur, oluğuna lav püskürtsün, oradaki herkes yansın. Sonra soluklanması gerekir.
4008 Your Coffin/你的棺材 | skull violet | 6 8 3 18 15 50 30 | They bring a coffin for a hero. Shoot its bearers, best of all beside their boss! | 他们要抬走你的一名英雄。射倒抬棺人；抬到首领身边时，让它落地！ | 棺が味方を迎えに来ます。担ぎ手を撃ちましょう。ボスのそばで落とすのも手です！ | 관을 들고 영웅을 데리러 옵니다. 운구꾼을 쏘세요. 보스 곁이면 더 좋습니다! | Они идут за одним из вас. Стреляйте в носильщиков, а возле босса дайте гробу упасть! | Birinizi almaya geliyorlar. Taşıyanları vur; bosslarının yanında düşürt!
4009 Springy Caps/弹弹菇 | mushroom gold | 4 45 2 8 14 4 | Mushrooms throw enemies over your heroes, at the wall. Shoot a full one: they fly back! | 弹弹菇会把敌人弹过英雄，砸向城墙。先射满载的菇，就能把他们弹回去！ | キノコが敵を英雄の頭越しに城壁へ飛ばします。満員のうちに撃てば、飛んで帰ります！ | 버섯이 적을 영웅들 너머 성벽으로 튕깁니다. 가득 찬 버섯을 먼저 쏘면 되돌아 날아갑니다! | Грибы перебрасывают врагов через героев к стене. Выстрелите в полный гриб раньше, и они полетят назад! | Mantarlar onları kahramanlarının üstünden sura fırlatır. Dolu mantarı önce vur, geri uçsunlar!
4010 Seating Plan/座位牌 | swirl pink | 8.3 2 8 13 7 40 | Pink to the left, green to the right! Tap the sign to turn it, or they come for your wall. | 粉的去左边，绿的去右边！点座位牌让它转向，坐错的会冲向你的城墙。 | ピンクは左、緑は右！標識をタップして回さないと、城壁へ来ます。 | 분홍은 왼쪽, 초록은 오른쪽! 표지판을 탭해 돌리지 않으면 성벽으로 옵니다. | Розовых налево, зелёных направо! Коснитесь указателя, иначе они пойдут на стену. | Pembeler sola, yeşiller sağa! Tabelayı çevir, yoksa suruna gelirler.
4011 Stone Head/巨石头像 | hammer steel | 3 0 6 100 25 2 | Shoot the hanging stone head when they stand beneath. Not while their boss looks up! | 敌人站在石头像下面时，射它让它砸下来。首领抬头时别射！ | 敵が真下に来たら、吊られた石の頭を撃ちましょう。ボスが見上げていたら待って！ | 적이 밑에 오면 매달린 돌머리를 쏘세요. 보스가 올려다보면 참으세요! | Стреляйте в каменную голову, когда враги под ней. Если босс смотрит вверх, ждите! | Altında durduklarında asılı taş kafayı vur. Bossları yukarı bakıyorsa bekle!
4012 Dark Night/黑夜 | moon blue | 9 14 5.7 7 7 4 11 | In the dark they hardly feel a blow. Your shots are flares: light up your enemies, and the heroes fight them. | 黑暗中他们挨打也不痛不痒。你的射击就是照明弹：照亮敌人，英雄就会出手。 | 闇の中の敵には攻撃がほとんど効きません。撃てば照明弾になります。照らせば英雄が戦います。 | 어둠 속의 적은 맞아도 거의 다치지 않습니다. 당신의 사격은 조명탄입니다. 적을 비추면 영웅들이 싸웁니다. | В темноте удары им почти нипочём. Ваши выстрелы светят: осветите врагов, и герои вступят в бой. | Karanlıkta darbeleri pek hissetmezler. Atışların ışık saçar: düşmanı aydınlat, kahramanlar savaşsın.
4013 Masked Ball/假面舞会 | mask violet | 3.2 22 35 6 85 13 1131 1133 1132 | Shoot off a red mask: it hits the neighbour. Spare the white ones: they bring presents! | 射掉红面具，它会飞到旁边人的脸上。别碰白面具：他们带着礼物！ | 赤い仮面は撃つと隣へ飛びます。白い仮面は贈り物。撃たないで！ | 붉은 가면을 쏘면 옆 사람 얼굴로 날아갑니다. 흰 가면은 선물을 가져오니 건드리지 마세요! | Сбитая красная маска летит в того, кто рядом. Белых не троньте: они несут подарки! | Vurduğun kırmızı maske yanındakinin yüzüne uçar. Beyazlara dokunma: hediye getiriyorlar!
4014 Causeway/木板路 | stairs green | 4 100 30 5 14 | Shoot a plank twice, and it breaks: whoever stands there sinks. Wait for a crowd! | 一块木板射2次就断，站在上面的都会沉下去。等他们挤在一起！ | 板は2回撃つと割れ、乗っている者は沈みます。混み合うまで待ちましょう！ | 널빤지는 두 번 쏘면 부서지고, 위에 선 적은 가라앉습니다. 몰릴 때까지 기다리세요! | Два выстрела ломают доску, и кто на ней стоит, тонет. Дождитесь толпы! | Bir tahtayı iki kez vur, kırılır: üstündekiler batar. Kalabalığı bekle!
4015 Great Lamp/大灯 | lantern gold | 0 0 .2 60 4 15 40 | Shoot a lamp to light it: they all fly there. Shoot it again, and its hot oil takes them. | 射灯就能点亮它，敌人全会飞过去。再射一次，热油就浇在他们身上。 | 灯を撃つとともり、敵はみなそこへ飛びます。もう一度撃てば、熱い油が降りかかります。 | 등불을 쏘면 켜지고 적이 모두 그리로 날아갑니다. 한 번 더 쏘면 뜨거운 기름이 쏟아집니다. | Выстрел зажигает лампу, и все летят к ней. Ещё один — и их обольёт горячее масло. | Lambayı vurup yak: hepsi oraya uçar. Bir daha vur, kızgın yağ üstlerine dökülsün.
4016 Assembly Line/流水线 | gear steel | 5 85 10 5 4016 3 7 | Shoot the lever, and the belt runs back. Have them under the press when it falls! | 射拉杆，传送带就倒转。让他们在冲压机落下时正好在下面！ | レバーを撃つとベルトが逆に動きます。プレスが落ちる時、敵をその下に！ | 레버를 쏘면 벨트가 거꾸로 돕니다. 압착기가 떨어질 때 적을 그 밑에 두세요! | Выстрел в рычаг пускает ленту назад. Подведите их под пресс, когда он падает! | Kolu vur, bant geri gitsin. Pres inerken onları altına getir!
4017 Weathercock/风向鸡 | tornado teal | 1 0 3.5 4.5 37 9 | Your shots blow them along the arrows, off the edge! They keep to the safe side? Shoot the weathercock! | 你的射击把敌人顺着箭头吹下悬崖！他们躲到安全的一边？射风向鸡！ | 撃てば敵は矢印の方へ、崖の下へ！安全な側にいたら、風見鶏を撃ちましょう！ | 쏘면 적이 화살표를 따라 벼랑으로 날아갑니다! 적이 안전한 쪽에 있으면 풍향계를 쏘세요! | Выстрелы сдувают врагов по стрелкам, с обрыва! Жмутся к безопасной стороне? Стреляйте во флюгер! | Atışların düşmanı oklar boyunca uçurumdan uçurur! Güvenli taraftalar mı? Rüzgârgülünü vur!
4018 Hungry Hedge/饿树篱 | spikes green | 0 0 75 9 40 | A hedge grows to your wall. Shoot a gap where they crowd: it snaps shut on them! | 树篱朝你的城墙长来。在敌人扎堆处射开缺口，它会合拢咬住他们！ | 生け垣が城壁へ伸びてきます。敵が集まる所を撃って穴を開ければ、閉じて噛みつきます！ | 산울타리가 성벽으로 자라옵니다. 적이 몰린 곳을 쏘아 틈을 내면 닫히면서 깨뭅니다! | Изгородь растёт к вашей стене. Прострелите в ней брешь там, где их больше: она захлопнется на них! | Çit surlarına doğru büyüyor. Kalabalığın önünde bir gedik aç: üstlerine kapanır!
4019 Shared War/自家人打架 | swords red | 26 7 9 | Shoot one beside the other colour: he blames his neighbour, and they all brawl! | 射中一个，他就怪旁边另一色的家伙，大家打成一团！ | 違う色の隣にいる者を撃てば、隣のせいにして大げんか！ | 다른 색 옆에 있는 적을 쏘면, 서로 탓하며 다 같이 싸웁니다! | Подстрелите того, кто рядом с чужим цветом: он обвинит соседа, и начнётся драка! | Öbür rengin yanındakini vur: komşusunu suçlar, hepsi birbirine girer!
4020 Battering Ram/攻城槌 | hammer blue | 7 7 11 20 12 11 26 45 5 6 | Now you attack! Imps lift fire on their walls. Wait until a pot burns, then shoot it: it falls on them! | 轮到你进攻了！小恶魔在城墙上举起火罐。等罐子烧起来再射，火就落到他们头上！ | 今度はあなたが攻める番！小悪魔が城壁で壺を掲げます。火がついたら撃って、敵の上に落としましょう！ | 이번엔 당신이 공격합니다! 임프가 성벽에서 항아리를 듭니다. 불이 붙으면 쏘세요. 불이 적에게 쏟아집니다! | Теперь нападаете вы! Бесы поднимают горшки на стенах. Дождитесь огня и стреляйте: он упадёт на них самих! | Bu kez sen saldırıyorsun! İblisler surda çömlek kaldırıyor. Alev alınca vur, ateş üstlerine düşsün!
4030 Uninvited Guests/不速之客 | meat red | 5 7 85 6 8 14 | They eat before they fight. Shoot a dish when many are at it! Whoever eats it up rolls at your wall. | 他们先吃后打。敌人围满一盘菜时，射那盘菜！吃光的家伙会滚向城墙。 | 敵は戦う前に食べます。敵が群がった料理を撃ちましょう！食べきった者は城壁へ転がってきます。 | 적은 싸우기 전에 먹습니다. 적이 몰린 요리를 쏘세요! 다 먹은 적은 성벽으로 굴러옵니다. | Сначала они едят. Стреляйте в блюдо, когда вокруг толпа! Кто доел, катится на стену. | Savaşmadan önce yerler. Başına üşüştükleri yemeği vur! Bitiren suruna yuvarlanır.
4050 Three Thickets/三丛灌木 | paw green | 5 6 4.5 11 20 | The beast hides, then leaps at you. Tap the thicket where its tracks end, and it runs into your snare! | 它会躲起来再扑向你。点击足迹尽头的灌木丛，它就会落入陷阱！ | 隠れてから飛びかかってきます。足跡の先の茂みをタップすれば、わなにかかります！ | 숨었다가 덮칩니다. 발자국이 끝나는 덤불을 탭하면 덫에 걸립니다! | Зверь прячется и прыгает на вас. Коснитесь куста, где кончаются следы: он попадёт в силок! | Saklanır ve oradan üstüne atlar. İzlerin bittiği çalıya dokun: tuzağına düşer!
4040 Four Isles/四座浮岛 | bell gold | 3.6 16 5 12 1.5 | Press and hold: you fly there. Leave the red lanes, and face an isle: your shots ring its bell! | 按住战场就会飞过去。避开红色航道，飞到岛的正前方，子弹就会射响岛上的钟！ | 長押しした所へ飛びます。赤い航路を避け、島の正面へ。弾が鐘を鳴らします！ | 누르고 있는 곳으로 날아갑니다. 붉은 길을 피해 섬 앞으로 가면 총알이 종을 울립니다! | Нажмите и держите: вы летите туда. Уйдите с красных полос и встаньте перед островом: выстрелы зазвонят в колокол! | Alana basılı tut: oraya uçarsın. Kırmızı şeritlerden çık, adanın önüne geç: atışların çanı çalar!
4060 Empty Gun/弹药打空 | feather blue | 4 200 85 | While his gun rages he can't steer: fly aside until it is empty! Then face him, and you hit three times as hard. | 他的火枪爆发时无法转向：躲到一旁，等弹药打空！然后正对着他，伤害3倍。 | バースト中の相手は曲がれません。撃ち尽くすまで横へ！それから正面へ。ダメージが3倍になります。 | 버스트 중에는 방향을 못 바꿉니다. 끝날 때까지 옆에 있다가 탄이 떨어지면 마주 보세요. 피해가 세 배입니다. | Пока он бьёт очередью, он не повернёт: ждите в стороне! Умолк — встаньте напротив: ваш удар втрое сильнее. | Seri ateş ederken dönemez: bitene dek yanda kal! Mermisi bitince karşısına geç, üç kat sert vurursun.
4080 Curious Herd/好奇的兽群 | paw gold | 4 | Cards that heal or shield make all beasts in sight stand still. | 治疗牌和护盾牌会让场上的野兽停下。 | 回復や守りのカードで、見えている獣が立ち止まります。 | 치유나 보호 카드를 쓰면 모든 짐승이 멈춰 섭니다. | От карт лечения и щита все звери замирают. | Şifa ve kalkan kartları bütün hayvanları durdurur.
4070 The Crown/王冠 | crown gold | 1.8 3.2 300 | Whoever wears the crown suffers four times as much. Keep your cards for him! | 戴上王冠的木桩受到4倍伤害。把卡牌留给它！ | 王冠をかぶった人形は4倍のダメージを受けます。カードは取っておきましょう！ | 왕관을 쓴 허수아비는 네 배 피해를 입습니다. 카드를 아껴 두세요! | Кто в короне, получает вчетверо больше урона. Берегите карты для него! | Tacı takan dört kat hasar alır. Kartlarını ona sakla!
]], function(named, look, numbers, english, chinese, japanese, korean, russian, turkish)
  local id, name = Lines.Named(named)
  local symbol, colour = look:match("(%S+) (%S+)")
  local row = { id = id, class = classes[id] or id, name = name, icon = ("icon:%s/%s/round"):format(symbol, colour), args = {} }
  for number, grows in numbers:gmatch("(-?[%d.]+)(%*?)") do
    row.args[#row.args + 1] = tonumber(number)
    row.grows = row.grows or grows == "*"
  end
  row.text = inAllLanguages(english, chinese, japanese, korean, russian, turkish)
  rules[id] = row
end)

-- Which of the nine gain by a rule. A line: rule | roles or elements | the gain, as a share of a hero's strength | the row, if it counts in one row only. So
-- the rule says who should fight, and where he should stand.
Lines.Each([[
20314 | guard | .35
20341 | guard | 2 | 1
20342 | blade | 1 | 1
20343 | bow | 1 | 3
20344 | mage | 1 | 2
20345 | healer | 1 | 3
20320 | wind | .3
20351 | earth | 1
20352 | water | 1
20353 | fire | 1
20354 | wind | 1
20355 | light | 1
20356 | dark | 1
]], function(id, who, share, row)
  local gains = { row = tonumber(row) }
  for _, name in ipairs(Lines.Words(who)) do
    gains[name] = tonumber(share)
  end
  rules[tonumber(id)].gains = gains
end)

local function tell(part, lines)
  Lines.Each(lines, function(id, ...)
    rules[tonumber(id)][part] = inAllLanguages(...)
  end)
end

-- How the bosses of a land are fought, shown as one appears. Where that changes from moment to moment, the land itself tells it.
tell("boss", [[
4002 | Shoot the spoon under the boss! | 射首领脚下的汤勺！ | ボスの乗ったさじを撃て！ | 보스가 밟은 숟가락을 쏴요! | Бейте по ложке под боссом! | Bossun bastığı kaşığı vur!
4003 | Hold the sun on the boss! | 用阳光照住首领！ | ボスに光を当て続けろ！ | 햇빛으로 보스를 계속 비춰요! | Светите на босса, жгите его! | Güneşi bossun üstünde tut!
4004 | Shoot the wave he rides on! | 射他脚下的浪！ | ボスが乗る波を撃て！ | 보스가 탄 파도를 쏴요! | Стреляйте в волну под ним! | Bindiği dalgayı vur!
4005 | Hit the ball back: it breaks the ice! | 把球打回去，砸碎冰甲！ | 球を打ち返せ！氷が割れる！ | 공을 되받아쳐 얼음을 깨요! | Отбейте ком: он расколет лёд! | Topu geri vur: buzu kırılır!
4006 | Shoot him: he gets the blame! | 一直打他，让他背黑锅！ | 撃ち続けろ！罪はボスに！ | 보스를 쏴서 죄를 씌워요! | Стреляйте в него: он виноват! | Ona ateş et: suç onun olsun!
4007 | Lava on him, before he flares up! | 火焰蓄满前，用岩浆浇他！ | 炎が満ちる前に溶岩を！ | 불꽃이 차기 전에 용암을! | Лаву на него, пока не вспыхнул! | Ateşi dolmadan üstüne lav dök!
4008 | Drop the coffin beside the boss! | 让棺材落在首领身旁！ | 棺をボスの横に落とせ！ | 관을 보스 옆에 떨어뜨려요! | Уроните гроб рядом с боссом! | Tabutu bossun yanına düşür!
4009 | Keep shooting the boss's mushroom! | 连射首领脚下的弹弹菇！ | 足元のキノコを連射！ | 보스 밑의 버섯을 계속 쏴요! | Бейте по грибу под боссом! | Altındaki mantarı durmadan vur!
4011 | Drop the head when he looks away! | 砸他！但别在他抬头时！ | 頭を落とせ！見上げる間は待て | 돌머리를 떨궈요! 안 볼 때요 | Роняйте, пока он не смотрит! | Bakmazken kafayı düşür!
4012 | Light the boss up, again and again! | 照亮首领！照明弹会被吹灭。 | ボスを照らせ！何度でも！ | 꺼질 때마다 보스를 비춰요! | Осветите босса: он гасит огни! | Onu aydınlat: ışıkları üflüyor!
4013 | Shoot off every mask the boss wears! | 首领一戴面具就射掉它！ | 仮面をつけたら撃ち落とせ！ | 가면을 쓸 때마다 쏴서 벗겨요! | Сбивайте каждую маску босса! | Taktığı her maskeyi düşür!
4014 | Break the plank under the boss! | 打断首领脚下的木板！ | ボスの足元の板を割れ！ | 보스 밑의 널빤지를 부숴요! | Сломайте доску под боссом! | Bossun altındaki tahtayı kır!
4015 | Light a lamp: the boss comes, too! | 点亮灯，首领也会飞过去！ | 灯をともせ！ボスも飛んでくる！ | 등을 켜면 보스도 날아와요! | Зажгите лампу: прилетит и босс! | Lamba yak: o da oraya uçar!
4016 | Pull the lever: crack the armour! | 拉杆！让冲压机砸掉护甲！ | レバーだ！プレスで装甲をはがせ！ | 레버! 압착기로 갑옷을 부숴요! | Рычаг! Пресс собьёт броню! | Kolu çek: pres zırhını söker!
4017 | Boss swells? Blow it off the edge! | 首领鼓起来了？吹下悬崖！ | ふくらんだら崖へ吹き飛ばせ！ | 부풀면 벼랑으로 날려 버려요! | Босс надулся? Сдуйте с края! | Şişti mi? Uçurumdan aşağı üfle!
4018 | Cut a gap: the hedge bites the boss! | 在首领身前开缺口，让树篱咬！ | ボスの前に穴を！生け垣がかむ！ | 보스 앞에 틈을! 울타리가 물어요 | Брешь — и изгородь укусит босса! | Önünde gedik aç: çit onu ısırır!
4019 | Tap whoever lifts his hammer! | 谁举锤，就点谁！ | 槌を上げた方をタップ！ | 망치를 든 쪽을 탭해요! | Бейте того, кто поднял молот! | Çekici kaldırana dokun!
4020 | Tap the boss till his guard drops! | 打破首领的架势，让攻城槌撞他！ | 構えを崩せ！槌が当たる！ | 방어를 깨면 공성추가 들이받아요! | Жмите на босса: сбейте защиту! | Gardı düşene dek bossa dokun!
4030 | The boss eats? Burst the dish! | 首领在吃？把菜射爆！ | 食べ始めたら、料理を顔へ！ | 먹고 있으면 얼굴에 요리를! | Босс ест? Взорвите блюдо! | Yiyor mu? Yemeği yüzüne patlat!
4040 | Leave the lanes, then face the boss! | 躲开红色航道，再正对首领！ | 赤い航路をよけ、ボスの正面へ！ | 붉은 길을 피하고 보스 앞으로! | Прочь с полос и снова к боссу! | Şeritlerden çık, sonra bossun önüne!
4050 | Keep your best cards till it is caught! | 最强的牌留到它落入陷阱时！ | わなにかかるまで強いカードは温存！ | 센 카드는 덫에 걸릴 때까지 아껴요! | Зверь в силке? Лучшие карты! | En iyi kartların tuzağı beklesin!
]])

-- The player has fought a boss in that way: the text above the boss.
tell("feat", [[
4001 | Your door falls on the boss! | 你的门砸中了首领！ | 扉がボスの上に倒れた！ | 문이 보스를 덮쳤다! | Дверь упала на босса! | Kapın bossun üstüne düştü!
4002 | Into the soup! | 掉进汤里！ | スープへドボン！ | 수프에 풍덩! | Прямо в суп! | Doğru çorbaya!
4003 | He is on fire! | 他着火了！ | 燃え上がった！ | 불이 붙었다! | Загорелся! | Tutuştu!
4004 | Washed away! | 被冲走了！ | 波にさらわれた！ | 파도에 휩쓸렸다! | Смыло волной! | Dalga aldı götürdü!
4005 | Bullseye! | 正中！ | 命中！ | 명중! | Прямо в него! | Tam isabet!
4006 | Guilty! | 有罪！ | 有罪！ | 유죄! | Виновен! | Suçlu!
4007 | He cracks! | 他裂开了！ | ひび割れた！ | 금이 갔다! | Треснул! | Çatladı!
4008 | On his toes! | 砸到脚趾了！ | 足の上に落ちた！ | 발등에 쾅! | Прямо на ногу! | Ayağına düştü!
4009 | Boing! | 弹飞了！ | ビヨーン！ | 띠용! | Подбросило! | Boing!
4010 | Plop! | 扑通！ | ドボン！ | 풍덩! | Плюх! | Cup!
4011 | Right on his head! | 正中脑门！ | 頭に直撃！ | 머리에 명중! | Прямо по голове! | Tam kafasına!
4013 | Unmasked! | 露馅了！ | 正体がばれた！ | 정체가 드러났다! | Маска сорвана! | Maskesi düştü!
4014 | He sinks! | 他沉下去了！ | 沈んでいく！ | 가라앉는다! | Тонет! | Batıyor!
4016 | Flattened! | 压扁了！ | ぺしゃんこ！ | 납작해졌다! | В лепёшку! | Yamyassı!
4017 | Over the edge! | 掉下悬崖！ | 崖の下へ！ | 벼랑 아래로! | С обрыва! | Uçurumdan aşağı!
4018 | Chomp! | 咬住了！ | ガブッ！ | 덥석! | Хрум! | Hart!
4019 | He hit his brother! | 打到自家兄弟了！ | 兄弟に当たった！ | 형제를 때렸다! | Попал по брату! | Kardeşine vurdu!
4020 | Direct hit! | 正中目标！ | 直撃！ | 직격! | Прямое попадание! | Tam isabet!
4030 | Right in the face! | 正中面门！ | 顔に命中！ | 얼굴에 명중! | Прямо в лицо! | Tam yüzüne!
]])

-- A leader has fallen: what that means for the tale of the stage.
tell("won", [[
4001 | Your door stays here! | 城门保住了！ | 扉は守られた！ | 문을 지켜 냈다! | Дверь осталась у вас! | Kapın yerinde kaldı!
4002 | No soup of you today! | 今天不喝你这碗汤！ | 今日のスープは中止！ | 오늘 수프는 취소! | Суп отменяется! | Bugün çorba olmadın!
4003 | The sun is whole again! | 太阳又圆了！ | 太陽が元に戻った！ | 해가 다시 둥글어졌다! | Солнце снова целое! | Güneş yine bütün!
4004 | The beach stays yours! | 沙滩还是你的！ | 浜はあなたのもの！ | 바닷가는 당신 것! | Пляж остался вашим! | Kumsal senin kaldı!
4005 | Your stove still burns! | 炉火还旺着！ | ストーブは燃えている！ | 난로는 아직 따뜻하다! | Печка ещё горит! | Soban hâlâ yanıyor!
4006 | Acquitted for today! | 今天无罪释放！ | 今日のところは無罪！ | 오늘은 무죄 석방! | На сегодня оправданы! | Bugünlük beraat!
4007 | The candle is out! | 蜡烛吹灭了！ | ろうそくが消えた！ | 촛불이 꺼졌다! | Свеча погасла! | Mum üflendi!
4008 | No funeral today! | 今天没有葬礼！ | 今日の葬儀は中止！ | 오늘 장례식은 없다! | Похорон не будет! | Bugün cenaze yok!
4009 | Your wall stays yours! | 城墙还是你的！ | 城壁はあなたのもの！ | 성벽은 당신 것! | Стена осталась вашей! | Surun senin kaldı!
4010 | Your feet stay dry! | 你的脚还是干的！ | 足はぬれずにすんだ！ | 발이 젖지 않았다! | Ноги остались сухими! | Ayakların kuru kaldı!
4011 | The nose stays in your wall! | 鼻子留在城墙里！ | 鼻は城壁に残った！ | 코는 성벽에 남았다! | Нос остался в стене! | Burun surunda kaldı!
4012 | You are awake! | 你醒着呢！ | ちゃんと起きている！ | 잠에서 깼다! | Вы не спите! | Uyanıksın!
4013 | The ball is yours! | 舞会归你了！ | 舞踏会はあなたのもの！ | 무도회의 주인은 당신! | Бал ваш! | Balo senin!
4014 | Dry land stays yours! | 旱地还是你的！ | 乾いた土地を守った！ | 마른 땅을 지켰다! | Суша осталась вашей! | Kuru toprak senin!
4015 | Your lamps still burn! | 你的灯还亮着！ | 灯はまだともっている！ | 등불은 아직 켜져 있다! | Ваши лампы горят! | Lambaların yanıyor!
4016 | Order cancelled! | 命令取消！ | 命令は取り消し！ | 명령 취소! | Приказ отменён! | Emir iptal!
4017 | You win the race! | 你赢了比赛！ | レースに勝った！ | 경주에서 이겼다! | Гонка ваша! | Yarışı kazandın!
4018 | Not a ruin yet! | 还没变成废墟！ | まだ廃墟ではない！ | 아직 폐허가 아니다! | Ещё не руины! | Henüz harabe değil!
4019 | Their war stays outside! | 战争被挡在外面！ | 戦は外に締め出した！ | 전쟁은 문밖에! | Война осталась за стеной! | Savaşları dışarıda kaldı!
4020 | The gate is open! | 城门打开了！ | 門が開いた！ | 문이 열렸다! | Врата открыты! | Kapı açıldı!
4030 | Now the feast is yours! | 宴席归你了！ | さあ、宴はあなたのもの！ | 이제 잔치는 당신 것! | Теперь пир ваш! | Şimdi ziyafet senin!
4040 | The sky is yours! | 天空归你了！ | 空はあなたのもの！ | 하늘은 당신 것! | Небо ваше! | Gökyüzü senin!
4050 | A fine catch! | 收获不小！ | 大物を仕留めた！ | 큰 놈을 잡았다! | Отличная добыча! | Güzel bir av!
]])

-- An enemy whom nobody stopped has cost the wall a good part of its life: what happened.
tell("breach", [[
4003 | He threw your light back! | 他把阳光反射回来了！ | 光をはね返された！ | 빛을 되쏘았어요! | Он отразил ваш свет! | Işığını geri yansıttı!
4004 | A wave hit your wall! | 海浪打中了城墙！ | 波が城壁を打った！ | 파도가 성벽을 쳤어요! | Волна ударила в стену! | Dalga suruna çarptı!
4006 | Too loud! The judges hit your wall! | 太吵了！法官砸了城墙！ | うるさい！裁判官が城壁を打った！ | 시끄러워서 재판관이 성벽을 쳤어요! | Шумно! Судьи ударили в стену! | Gürültü! Yargıçlar surunu vurdu!
4007 | He boiled over! | 他沸腾了！ | 煮えくり返った！ | 끓어 넘쳤어요! | Он вскипел! | Kaynayıp taştı!
4009 | The boss jumped on your wall! | 首领跳上了城墙！ | 城壁に飛び乗った！ | 성벽에 뛰어들었어요! | Босс прыгнул на стену! | Suruna atladı!
4011 | He threw the head at you! | 他把石头像扔过来了！ | 石の頭を投げてきた！ | 돌머리를 던졌어요! | Он бросил голову в стену! | Kafayı suruna fırlattı!
4014 | He threw a plank at you! | 他把木板扔过来了！ | 板を投げてきた！ | 널빤지를 던졌어요! | Он бросил доску в стену! | Suruna tahta fırlattı!
4016 | A crate hit your wall! | 箱子砸中了城墙！ | 木箱が城壁に当たった！ | 상자가 성벽을 쳤어요! | Ящик ударил в стену! | Suruna sandık çarptı!
4017 | The boss blew at your wall! | 首领一口气吹坏了城墙！ | 息が城壁に当たった！ | 입김이 성벽을 쳤어요! | Босс дунул прямо в стену! | Nefesi suruna çarptı!
4018 | The hedge bit your wall! | 树篱咬了城墙！ | 生け垣が城壁をかんだ！ | 울타리가 성벽을 물었어요! | Изгородь укусила стену! | Çit surunu ısırdı!
4019 | His hammer hit your wall! | 他的锤子砸中了城墙！ | 槌が城壁を打った！ | 망치가 성벽을 쳤어요! | Молот ударил в стену! | Çekici suruna indi!
4020 | A pot of fire hit you! | 火罐砸中了城墙！ | 火の壺が城壁に当たった！ | 불 항아리가 성벽을 쳤어요! | Горшок с огнём в стену! | Suruna ateş çömleği düştü!
4030 | A fat guest hit your wall! | 胖客人撞上了城墙！ | 太った客が城壁に激突！ | 뚱뚱한 손님이 벽에 쾅! | Толстый гость врезался в стену! | Şişman konuk surlara çarptı!
4050 | It leapt from its thicket! | 它从灌木丛里扑出来了！ | 茂みから飛びかかった！ | 덤불에서 덮쳤어요! | Зверь прыгнул из куста! | Çalıdan üstüne atladı!
]])

return {
  RuleConfig = rules,

  -- By rule: the way of Growth that is of no use under it (cards, equipment, fairies).
  SleepingWays = { [20303] = 3, [20302] = 4, [20304] = 5 },

  -- By rule: the share of its life that the guild's monster keeps, so that it can be beaten without heroes, or without the gun.
  GuildLife = { [20301] = .33, [20302] = .75 },

  -- By rule: the share of their life and strength that monsters keep, so that a feast can be won without cards.
  FoesShare = { [20303] = .8 },

  -- The rules of the tower's floors, in turn: each favours one role in its row.
  TowerRules = { 20342, 20343, 20344, 20341, 20345 },

  -- The laws that hold on the floors besides, from the first floor up. Every fifth floor has a leader, and the last one has no law.
  TowerLaws = {
    30001, 30002, 30104, 30003, 30016, 30005, 30017, 30004, 30020, 30103, 30006, 30022, 30007, 30015, 30019,
    30008, 30109, 30111, 30009, 30023, 30010, 30301, 30011, 30201, 30202, 30012, 30304, 30303, 30302,
  },

  -- The rules of the days, in turn: for the feast, where dishes do the work of cards, and for battles at the wall.
  FeastRules = { 20001, 20306, 20320, 20307, 20326, 20303 },
  WallRules = { 20001, 20304, 20307, 20312, 20306, 20302, 20320, 20301, 20313, 20305, 20314, 20331, 20319, 20308, 20311 },
}
