-- Stages whose tale is not written yet: names and words of the ten usual courses, in the order of Logic/Waves.
-- Name | picture and colour | English, simplified Chinese, Japanese, Korean, Russian, Turkish.

require "Logic/Lines"

local courses = {}
Lines.Each([[
The Long Road/长路 | boot teal | They come along the road, more and more of them. | 它们沿路而来，越来越多。 | 敵は道沿いに、次々と増えてやって来ます。 | 적이 길을 따라 점점 더 많이 옵니다. | Они идут по дороге, и их всё больше. | Yol boyunca geliyorlar, gittikçe çoğalarak.
The Camp/拦路营地 | flag red | A camp lies across the way. Clear it before others come to its help. | 营地横在路上，趁援军未到先拿下。 | 道をふさぐ陣があります。援軍が来る前に片づけましょう。 | 진영이 길을 막고 있습니다. 지원군이 오기 전에 치우세요. | Дорогу перекрыл лагерь. Разбейте его, пока не пришла подмога. | Yolda bir kamp var. Yardım gelmeden dağıt.
From Both Sides/左右夹击 | swords violet | Now from the left, now from the right. Keep looking. | 忽左忽右，左右都要留神。 | 左から、右から。目を離さないで。 | 왼쪽에서, 오른쪽에서. 눈을 떼지 마세요. | То слева, то справа. Смотрите в оба. | Bir soldan, bir sağdan. Gözünü ayırma.
The Swarm/蜂拥而至 | people gold | All at once, then a long breath. Save a card for the crowd. | 一拥而上，随后有段喘息。留张牌对付大群。 | 一度に押し寄せ、間が空きます。群れに備えて札を残しましょう。 | 한꺼번에 몰려온 뒤 잠시 쉽니다. 무리를 위해 카드를 아끼세요. | Все разом, потом передышка. Приберегите карту для толпы. | Hepsi birden, sonra uzun bir nefes. Kalabalığa bir kart sakla.
The Shield Wall/盾墙 | shield steel | Shields in front, arrows behind them. | 前排举盾，后排放箭。 | 前に盾、後ろに矢。 | 앞에는 방패, 뒤에는 화살입니다. | Впереди щиты, за ними стрелы. | Önde kalkanlar, arkada oklar.
The Scouts/斥候 | eye gold | Somebody from the next land rides ahead to have a look at you. | 下一片土地的斥候先来探路。 | 次の地から、偵察が様子を見に来ました。 | 다음 땅의 정찰병이 당신을 보러 왔습니다. | Разведчики из следующих земель приехали взглянуть на вас. | Sonraki diyarın gözcüleri seni görmeye geldi.
Great and Small/大小同行 | fist red | Something large comes, with small ones at its feet. | 庞然大物来了，脚边跟着小家伙。 | 大きなものが来ます。足元には小さなものたち。 | 커다란 것이 옵니다. 발밑에는 작은 것들이 있습니다. | Идёт кто-то большой, а у ног его мелюзга. | Büyük biri geliyor, ayaklarının dibinde küçükler.
The Procession/行列 | bell gold | Always in the same order. Learn it. | 顺序始终不变，记住它。 | いつも同じ順番です。覚えましょう。 | 늘 같은 순서로 옵니다. 외워 두세요. | Всегда в одном порядке. Запомните его. | Hep aynı sırayla. Ezberle.
The Ambush/埋伏 | spikes green | They are here already, and old enemies with them. | 敌人早已埋伏在此，还有老对手。 | もうそこにいます。昔の敵も一緒です。 | 이미 와 있습니다. 옛 적도 함께입니다. | Они уже здесь, и с ними старые враги. | Çoktan buradalar, yanlarında eski düşmanlar.
The Last Stand/决战 | crown red | All that this land has, and more of it each time. | 这片土地倾巢而出，一波强过一波。 | この地のすべてが、来るたびに増えていきます。 | 이 땅의 모든 것이 올 때마다 늘어납니다. | Всё, что есть у этой земли, и с каждым разом больше. | Bu diyarda ne varsa, her seferinde daha fazlası.
]], function(name, look, english, chinese, japanese, korean, russian, turkish)
  courses[#courses + 1] = {
    name = Lines.Text(name), icon = ("icon:%s/%s/round"):format(table.unpack(Lines.Words(look))),
    text = { EN = english, CH = chinese, CT = Texts.Traditional(chinese), JA = japanese, KO = korean, RU = russian, TR = turkish },
  }
end)

return { UntoldConfig = courses }
