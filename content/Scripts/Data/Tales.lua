-- Twenty lands, and the tale that each tells in ten battles. First what is seen and met there: the stage's sign | its hour, "!" in the land's bad
-- weather (Data/Stages) | how the monsters come (Data/Courses) | who leads them. Then the same ten in every language: name | what happens |
-- what the leader says, if not his usual word. The last line is how it ends, told after the land's lord has fallen.

require "Logic/Lines"

local tales = {}

local function tale(land, stages, texts)
  local told, language = {}, Texts.Language()
  Lines.Each(stages, function(sign, hour, course, leader)
    local light, isBad = table.unpack(Lines.Words(hour))
    told[#told + 1] = { icon = ("icon:%s/%s/round"):format(table.unpack(Lines.Words(sign))), hour = light, isBad = isBad ~= nil, course = course, leader = Lines.Figure(leader) }
  end)
  local i = 0
  Lines.Each(language == "CT" and Texts.Traditional(texts.CH) or texts[language], function(name, text, word)
    i = i + 1
    if told[i] then
      told[i].name, told[i].text, told[i].word = name, text, word
    else
      told[i - 1].ending = name
    end
  end)
  tales[land] = told
end

-- Meadow. A giant's house has no door. His wolves shall fetch yours.
tale(1, [[
paw gold      | dawn    | road    | Pack Leader
fangs red     | noon    | camp    | Tusk Captain
heart pink    | grey !  | sides   | Pack Mother
search steel  | day     | crowd   | Old Oak
door teal     | evening | strayed | Pack Leader
potion green  | dusk    | scouts  | Tusk Captain
coin gold     | night   | giant   | Harvest Fairy
people violet | mist !  | parade  | Pack Mother
fist red      | day     | heave   | Tusk Captain
gate gold     | gloom ! | moving  | Gatebreaker
]], {
EN = [[
Wolves at the Door | A giant wants your gate. Hold the wall until his wolves' leader comes!
The Boar's Turn | Now a boar shall carry it off. Bring him down when he shows himself.
A Mother Calls | You struck a wolf. His mother would like a word.
The Tape Measure | They measure your gate. It would fit. | A door of oak? That was my cousin!
The Wrong Door | By mistake they took the mill's. Now they are back, and cross. | Why does nobody number these doors?
Oil for the Hinges | Slimes oil the hinges, so that nobody hears a thing. | Shh! We are sneaking!
Sold Already | A fairy has sold your gate to the giant, delivery included. | Sign here, please.
Family Business | The pack's mother shows the young ones how one steals a gate. | Watch closely, children.
One, Two, Heave! | All push at once. The boar counts. | One, two... What comes after two?
The Giant Himself | It is cold at home. He has come for his door. | There is a draught in my house. Give me that gate!
The giant goes home with a thick curtain. In the woods, somebody lays a very long table.
]], CH = [[
狼来敲门 | 巨人想要你的城门。守住城墙，等狼群的头领现身！
轮到野猪 | 这回由野猪来扛门。等他露面，就把他放倒。
狼妈妈来访 | 你打了一只狼，他妈妈有话要说。
卷尺 | 他们量了量你的城门，尺寸正好。 | 橡木门？那是我表哥！
拿错了门 | 他们错拿了磨坊的门，气呼呼地回来了。 | 这些门怎么都不编号？
给门轴上油 | 史莱姆给门轴上油，好让谁也听不见。 | 嘘！我们在偷偷摸摸！
早已卖出 | 仙子把你的城门卖给了巨人，还包送货。 | 请在这里签字。
家传手艺 | 狼妈妈教小狼怎么偷城门。 | 孩子们，看仔细了。
一、二、推！ | 大家一起推，野猪来数数。 | 一、二……二后面是几？
巨人亲自来 | 家里太冷，他来取他的门。 | 我家里漏风，把城门给我！
巨人带着一条厚门帘回家了。树林里，有人摆起一张长长的桌子。
]], JA = [[
戸口の狼 | 巨人が城門を欲しがっています。狼の頭が来るまで城壁を守って！
猪の番 | 今度は猪が門をかつぎに来ます。姿を見せたら倒しましょう。
母さんの訪問 | 狼を叩きましたね。母親がお話ししたいそうです。
巻き尺 | 門の寸法を測っています。ぴったりです。 | 樫の扉だと？わしの従兄だぞ！
間違えた扉 | 風車小屋の扉を持って行き、怒って戻ってきました。 | なぜ扉に番号がないんだ？
蝶番に油 | 音がしないように、スライムが蝶番に油を差します。 | しーっ！忍び足だぞ！
もう売れました | 妖精が城門を巨人に売りました。配達込みです。 | ここに署名をお願いします。
家業 | 母狼が子どもたちに門の盗み方を教えます。 | よく見ておくのよ。
いち、に、それ！ | みんなで一斉に押します。数えるのは猪です。 | いち、に…その次は何だ？
巨人のお出まし | 家が寒いので、扉を取りに来ました。 | 家にすきま風が入る。その門をよこせ！
巨人は厚いカーテンを持って帰りました。森では誰かが、とても長い食卓を並べています。
]], KO = [[
문 앞의 늑대 | 거인이 성문을 탐냅니다. 늑대 우두머리가 올 때까지 성벽을 지키세요!
멧돼지 차례 | 이번엔 멧돼지가 문을 지고 가려 합니다. 나타나면 쓰러뜨리세요.
엄마의 방문 | 늑대를 때렸군요. 엄마가 할 말이 있답니다.
줄자 | 성문의 치수를 잽니다. 딱 맞네요. | 참나무 문? 내 사촌이잖아!
엉뚱한 문 | 실수로 방앗간 문을 떼어 갔다가 화가 나서 돌아왔습니다. | 왜 문에 번호가 없는 거야?
경첩에 기름 | 소리가 안 나게 슬라임이 경첩에 기름을 칩니다. | 쉿! 몰래 가는 중이야!
이미 팔린 문 | 요정이 성문을 거인에게 팔았습니다. 배달 포함입니다. | 여기 서명해 주세요.
가업 | 엄마 늑대가 새끼들에게 성문 훔치는 법을 가르칩니다. | 얘들아, 잘 보렴.
하나, 둘, 영차! | 다 함께 밉니다. 수는 멧돼지가 셉니다. | 하나, 둘... 둘 다음이 뭐지?
거인이 직접 | 집이 추워서 문을 가지러 왔습니다. | 집에 외풍이 들어. 그 성문 내놔!
거인은 두꺼운 커튼을 들고 돌아갔습니다. 숲에서는 누가 아주 긴 식탁을 차립니다.
]], RU = [[
Волки у двери | Великану нужны ваши ворота. Держите стену, пока не придёт вожак волков!
Очередь кабана | Теперь их понесёт кабан. Покажется — валите его.
Визит мамы | Вы ударили волка. Его мама хочет поговорить.
Рулетка | Они меряют ваши ворота. Подходят. | Дубовая дверь? Это мой кузен!
Не та дверь | По ошибке унесли дверь мельницы. Вернулись злые. | Почему на дверях нет номеров?
Масло для петель | Слизни мажут петли, чтобы никто ничего не услышал. | Тсс! Мы крадёмся!
Уже продано | Фея продала ваши ворота великану, с доставкой. | Распишитесь вот здесь.
Семейное дело | Мать стаи учит малышей воровать ворота. | Смотрите внимательно, дети.
Раз, два, взяли! | Толкают все разом. Считает кабан. | Раз, два... А что после двух?
Сам великан | Дома холодно. Он пришёл за своей дверью. | У меня дома сквозняк. Отдай ворота!
Великан ушёл домой с толстой шторой. А в лесу кто-то накрывает очень длинный стол.
]], TR = [[
Kapıdaki Kurtlar | Bir dev kapını istiyor. Kurtların başı gelene dek suru koru!
Sıra Domuzda | Şimdi kapıyı bir domuz taşıyacak. Görününce devir onu.
Anne Ziyareti | Bir kurda vurdun. Annesi seninle konuşmak istiyor.
Mezura | Kapını ölçüyorlar. Tam uyuyor. | Meşe kapı mı? O benim kuzenimdi!
Yanlış Kapı | Yanlışlıkla değirmenin kapısını aldılar. Kızgın döndüler. | Bu kapıların neden numarası yok?
Menteşeye Yağ | Kimse duymasın diye balçıklar menteşeleri yağlıyor. | Şşş! Gizlice geliyoruz!
Çoktan Satıldı | Bir peri kapını deve satmış, teslimat dahil. | Şurayı imzalayın lütfen.
Aile Mesleği | Anne kurt yavrulara kapı çalmayı öğretiyor. | İyi izleyin çocuklar.
Bir, İki, Hop! | Hepsi birden itiyor. Domuz sayıyor. | Bir, iki... İkiden sonra ne gelir?
Devin Kendisi | Evi soğuk. Kapısını almaya geldi. | Evimde cereyan var. Ver o kapıyı!
Dev eve kalın bir perdeyle döndü. Ormanda ise biri upuzun bir sofra kuruyor.
]] })

-- Snowfield. The snowmen have heard of your stove and come to sit by it. Frost Maw comes to blow it out.
tale(5, [[
torch gold    | dawn    | column  | Frost Giant
boot steel    | day     | lee     | Tide Warden
frost blue    | mist !  | lost    | Frost Giant
eye violet    | evening | statues | Snow Queen
drop teal     | noon    | melting | Frost Giant
mountain blue | dusk    | snowball| Snow Queen
ghost violet  | night   | scouts  | Headless Knight
cup gold      | dusk    | crew    | Frost Giant
cloud steel   | mist !  | hush    | Snow Queen
torch blue    | gloom ! | gusts   | Frost Maw
]], {
EN = [[
A Warm Rumour | Somebody wrote to the snowmen of your stove. They want to sit by it. | Small. Warm. May we come in?
One Behind the Other | They march in the yeti's lee, where it hardly blows. | I followed the ice. Now I am lost as well.
Snowed In | In the blizzard the column has lost its way. It comes from everywhere. | Is this north? It looks like north.
The Queen's Garden | The Snow Queen collects whatever stands still. | Hold still. It will be beautiful.
Somebody Melts | One came too near the fire. What lives inside is fast, and cross. | Who told them that stoves are nice?
The Snowball | The cubs have rolled a snowball. It is bigger than the yeti. | Mind the carrot. It is new.
Quiet, Please! | Somebody from the ruins complains of the noise. | Who shouts here? I can't see anybody.
Tea for the Crew | The crew of the frozen ship would like a cup, too. | Two sugars. Forty cups.
The Air Stands Still | Behind the hill, something large breathes in. | He is coming. Button up.
Blow It Out! | Frost Maw can't sleep while a stove burns anywhere. | Whooo is making it so warm here?
The stove still burns. The snowmen wave, from a safe distance. Some neighbours found it all too loud.
]], CH = [[
暖和的传闻 | 有人写信告诉雪人你有火炉，他们想来坐坐。 | 小小的，暖暖的。可以进来吗？
一个跟一个 | 他们躲在雪怪身后走，那里几乎没有风。 | 我跟着冰走，现在也迷路了。
大雪封路 | 暴风雪里队伍走散了，从四面八方冒出来。 | 这边是北吗？看着像北。
雪女王的花园 | 凡是站着不动的，雪女王都收藏。 | 别动，会很美的。
有人化了 | 有个雪人离火太近，里面住着的又快又生气。 | 谁告诉他们火炉是好东西？
大雪球 | 小雪怪滚了个雪球，比大雪怪还大。 | 当心胡萝卜，新的。
请安静！ | 废墟那边有人来投诉噪音。 | 谁在嚷？我一个人也看不见。
船员的茶 | 冰封船上的船员也想喝一杯。 | 两块糖，四十杯。
风停了 | 山后有个大家伙正在吸气。 | 他要来了，扣好扣子。
吹灭它！ | 只要哪里还有火炉，霜口就睡不着。 | 呼——是谁弄得这么暖和？
火炉还燃着，雪人在远处安全地挥手。有些邻居嫌太吵了。
]], JA = [[
暖かい噂 | 誰かが雪だるまにストーブのことを書きました。そばに座りたいそうです。 | 小さい。暖かい。入ってもいい？
一列に並んで | 風の当たらないイエティの陰を行進します。 | 氷について来たら、私も迷った。
吹雪の中 | 吹雪で列がはぐれ、あちこちから現れます。 | こっちが北？北に見えるが。
女王の庭 | 雪の女王は、じっと立つものを集めます。 | 動かないで。きれいになるわ。
誰かが溶けた | 火に近づきすぎました。中に住む者は速くて、怒っています。 | ストーブがいいなんて誰が言った？
雪玉 | 子イエティが雪玉を転がしました。イエティより大きいです。 | 人参に気をつけて。新品よ。
お静かに！ | 廃墟から騒音の苦情が来ました。 | 叫ぶのは誰だ？誰も見えんぞ。
船員にお茶を | 凍った船の船員たちも一杯飲みたいそうです。 | 砂糖は二つ。四十杯。
風が止まる | 丘の向こうで、大きな何かが息を吸います。 | 彼が来るわ。襟を閉めて。
吹き消せ！ | どこかでストーブが燃えていると、霜の口は眠れません。 | ふうう、誰がこんなに暖かくした？
ストーブはまだ燃えています。雪だるまは安全な所から手を振ります。うるさいと思った隣人もいました。
]], KO = [[
따뜻한 소문 | 누가 눈사람들에게 난로 이야기를 써 보냈습니다. 곁에 앉고 싶답니다. | 작다. 따뜻하다. 들어가도 돼?
한 줄로 | 바람이 덜 부는 설인 뒤에서 행진합니다. | 얼음을 따라왔더니 나도 길을 잃었다.
눈에 갇혀 | 눈보라에 길을 잃은 행렬이 사방에서 나타납니다. | 여기가 북쪽인가? 북쪽 같은데.
여왕의 정원 | 눈의 여왕은 가만히 서 있는 것을 모읍니다. | 가만히 있어. 아름다울 거야.
누가 녹았다 | 불에 너무 다가갔습니다. 안에 살던 것은 빠르고 화가 났습니다. | 난로가 좋다고 누가 그랬어?
눈덩이 | 새끼들이 눈덩이를 굴렸습니다. 설인보다 큽니다. | 당근 조심해. 새거야.
조용히! | 폐허에서 시끄럽다고 항의하러 왔습니다. | 누가 소리치지? 아무도 안 보이는데.
선원들의 차 | 얼어붙은 배의 선원들도 한 잔 마시고 싶답니다. | 설탕 둘. 마흔 잔.
바람이 멎다 | 언덕 너머에서 커다란 것이 숨을 들이쉽니다. | 그가 온다. 단추를 잠가.
불어서 꺼라! | 어디선가 난로가 타면 서리 아가리는 잠을 못 잡니다. | 후우, 누가 이렇게 덥게 해?
난로는 아직 탑니다. 눈사람들은 안전한 곳에서 손을 흔듭니다. 시끄럽다는 이웃도 있었습니다.
]], RU = [[
Тёплый слух | Кто-то написал снеговикам о вашей печке. Они хотят у неё посидеть. | Маленькое. Тёплое. Можно войти?
Друг за другом | Они идут за спиной йети: там почти не дует. | Я шёл за льдом. Теперь и я заблудился.
Замело | В метели колонна сбилась с пути и лезет отовсюду. | Тут север? Похоже на север.
Сад королевы | Снежная королева собирает всё, что стоит смирно. | Не шевелитесь. Будет красиво.
Кто-то растаял | Он подошёл к огню. Тот, кто жил внутри, быстр и зол. | Кто сказал им, что печки — это хорошо?
Снежок | Малыши скатали снежок. Он больше йети. | Осторожно, морковка новая.
Потише! | Из руин пришли жаловаться на шум. | Кто тут кричит? Никого не вижу.
Чай для команды | Команда вмёрзшего корабля тоже хочет чашечку. | Два сахара. Сорок чашек.
Ветер стих | За холмом кто-то большой набирает воздух. | Он идёт. Застегнитесь.
Задуть её! | Пока где-то горит печка, Морозная пасть не уснёт. | Ууух! Кто тут так натопил?
Печка горит. Снеговики машут издалека, так спокойнее. А кое-кому из соседей было слишком шумно.
]], TR = [[
Sıcak Bir Söylenti | Biri kardan adamlara sobanı yazmış. Yanında oturmak istiyorlar. | Küçük. Sıcak. Girebilir miyiz?
Art Arda | Yetinin ardında yürüyorlar, orada pek esmiyor. | Buzu izledim. Şimdi ben de kayboldum.
Kar Altında | Tipide kol yolunu yitirdi, her yandan geliyor. | Kuzey burası mı? Kuzeye benziyor.
Kraliçenin Bahçesi | Kar Kraliçesi kıpırdamayan her şeyi toplar. | Kıpırdama. Çok güzel olacak.
Biri Eridi | Ateşe fazla yaklaştı. İçinde yaşayan hızlı ve kızgın. | Sobanın iyi olduğunu onlara kim söyledi?
Kartopu | Yavrular bir kartopu yuvarladı. Yetiden büyük. | Havuca dikkat. Yeni.
Sessizlik Lütfen! | Harabelerden biri gürültüden yakınıyor. | Kim bağırıyor? Kimseyi göremiyorum.
Tayfaya Çay | Donmuş geminin tayfası da bir bardak istiyor. | İki şeker. Kırk bardak.
Rüzgâr Durdu | Tepenin ardında büyük biri nefes alıyor. | Geliyor. Önünü ilikle.
Üfle Sönsün! | Bir yerde soba yandıkça Ayaz Ağız uyuyamıyor. | Vuuu! Burayı kim böyle ısıttı?
Soba hâlâ yanıyor. Kardan adamlar uzaktan el sallıyor. Bazı komşulara ise fazla gürültülü geldi.
]] })

-- Slime Springs. The Slime King marries the Acid Queen. Every guest brings himself twice, until the springs flow over.
tale(10, [[
mail pink     | dawn    | doubling | Bubble Baron
music violet  | noon    | dance    | Acid Queen
gift gold     | day     | crowd    | Mother Spore
volley green  | evening | shields  | Bubble Baron
boot pink     | grey !  | runaway  | Acid Queen
hammer steel  | noon    | scouts   | Dwarf King
people gold   | dusk    | doubling | Bubble Baron
wave blue     | mist !  | flood    | Acid Queen
shout red     | night   | sides    | Bubble Baron
ring gold     | gloom ! | vows     | Slime King
]], {
EN = [[
You Are Invited | The Slime King marries the Acid Queen. Every guest brings himself twice. | Do mind the suit.
The First Dance | The bubbles practise the bridal dance, right across your field. | Mind my train. It dissolves things.
Presents | Mother Spore has brought her thousand children. And no cake. | Say good day to the bride, little ones.
Throwing Rice | They throw rice. It is acid. | Rice was sold out. Do forgive us.
Cold Feet | The bride has run away, toward your wall. All the guests run after her. | I need a moment. ALONE!
A Table of Stone | A dwarf brings the table for the presents. He throws it. | It is a family piece. Catch!
Nobody Goes Home | There were ten guests. Now there are eighty, and they are thirsty. | The list said ten. I wrote that list!
High Water | The springs flow over, and the party comes along. | I am not crying. I always drip.
Speak Now! | If anybody objects, let him speak. The Baron speaks. | I object! She danced with me first!
I Do | The King wants to say yes on top of your wall. For the view. | Blub! (He says: I do.)
They are married, and there are forty of them now. At the foot of your wall, the flood has laid a stone bare.
]], CH = [[
请柬 | 史莱姆王要娶酸液女王，每位客人都带着另一个自己。 | 小心我的礼服。
第一支舞 | 泡泡们在你的战场上练习婚礼舞。 | 别踩我的裙摆，它会溶东西。
贺礼 | 孢子之母带来一千个孩子，却没带蛋糕。 | 小家伙们，向新娘问好。
撒米 | 他们在撒米，其实是酸液。 | 米卖完了，请多包涵。
新娘跑了 | 新娘朝你的城墙跑来，客人全追在后面。 | 让我静一静，一个人！
石头桌子 | 矮人送来放贺礼的桌子，是扔过来的。 | 祖传的，接着！
没人回家 | 本来十位客人，现在八十位，都渴了。 | 名单上是十位，名单是我写的！
涨水 | 泉水漫了出来，宴会也跟着漂来。 | 我没哭，我一直滴水。
有人反对吗？ | 谁有异议，现在就说。男爵开口了。 | 我反对！她先跟我跳的舞！
我愿意 | 史莱姆王想站在你的城墙上说愿意，那里风景好。 | 咕噜！（他说：我愿意。）
他们成亲了，现在有四十个他们。洪水在你的城墙脚下冲出一块石头。
]], JA = [[
ご招待 | スライムの王が酸の女王と結婚します。客はみな二人に増えます。 | 服にはお気をつけて。
最初の踊り | 泡たちが婚礼の踊りを、戦場で練習します。 | 裾に気をつけて。何でも溶けるの。
贈り物 | 胞子の母が千人の子を連れて来ました。ケーキはありません。 | 花嫁さんにご挨拶なさい。
米まき | お米をまいています。いいえ、酸です。 | 米は売り切れでして。お許しを。
花嫁の逃走 | 花嫁が城壁へ逃げ、客がみな追って来ます。 | 少し待って。一人にして！
石の机 | 贈り物を置く机をドワーフが持って来ました。投げてきます。 | わが家の家宝だ。受け取れ！
誰も帰らない | 十人の客が八十人になり、のどが渇いています。 | 名簿では十人。書いたのは私です！
高い水 | 泉があふれ、宴も一緒に流れて来ます。 | 泣いてないわ。いつも滴るの。
異議あり！ | 異議のある方は今どうぞ。男爵が口を開きます。 | 異議あり！先に踊ったのは私だ！
誓います | 王は城壁の上で誓いたいそうです。眺めがいいので。 | ぶくっ！（誓います、の意味）
二人は結ばれ、今では四十人です。城壁の足元では、洪水が石を一つ洗い出しました。
]], KO = [[
초대장 | 슬라임 왕이 산성 여왕과 결혼합니다. 손님은 저마다 둘이 됩니다. | 예복 조심해 주시오.
첫 춤 | 거품들이 전장에서 결혼식 춤을 연습합니다. | 치맛자락 조심해. 뭐든 녹거든.
선물 | 포자의 어머니가 아이 천 명을 데려왔습니다. 케이크는 없습니다. | 얘들아, 신부에게 인사하렴.
쌀 뿌리기 | 쌀을 뿌립니다. 실은 산입니다. | 쌀이 다 팔렸소. 양해해 주시오.
달아난 신부 | 신부가 성벽으로 달아나고 손님들이 모두 뒤쫓습니다. | 잠깐만. 혼자 있게 해 줘!
돌 식탁 | 드워프가 선물 놓을 식탁을 가져왔습니다. 던집니다. | 집안 가보다. 받아라!
아무도 안 간다 | 손님이 열 명이었는데 이제 여든 명, 다들 목이 마릅니다. | 명단엔 열 명이오. 내가 썼소!
불어난 물 | 샘이 넘치고 잔치도 함께 떠내려옵니다. | 우는 거 아냐. 난 늘 방울져.
이의 있소! | 이의가 있으면 지금 말하세요. 남작이 입을 엽니다. | 이의 있소! 나와 먼저 춤췄소!
맹세합니다 | 왕은 성벽 위에서 맹세하고 싶답니다. 전망이 좋아서요. | 부글! (맹세한다는 뜻)
둘은 결혼했고 이제 마흔입니다. 성벽 밑에서는 홍수가 돌 하나를 드러냈습니다.
]], RU = [[
Приглашение | Король слизней женится на Кислотной королеве. Каждый гость приходит вдвоём с собой. | Осторожно, не помните фрак.
Первый танец | Пузыри репетируют свадебный танец прямо на вашем поле. | Не наступите на шлейф. Он всё растворяет.
Подарки | Мать спор привела тысячу детей. И ни одного торта. | Поздоровайтесь с невестой, малыши.
Рис молодым | Они бросают рис. Это кислота. | Риса не было. Уж простите.
Невеста сбежала | Она бежит к вашей стене, и все гости за ней. | Дайте мне минутку. ОДНОЙ!
Каменный стол | Гном принёс стол для подарков. Он его бросает. | Семейная вещь. Ловите!
Никто не уходит | Гостей было десять. Теперь восемьдесят, и всем хочется пить. | В списке десять. Я сам его писал!
Большая вода | Источники вышли из берегов, и праздник плывёт сюда. | Я не плачу. Я всегда капаю.
Кто против? | Кто против, пусть скажет сейчас. Барон говорит. | Я против! Сначала она танцевала со мной!
Согласен | Король хочет сказать «да» на вашей стене. Там вид лучше. | Бульк! (То есть: согласен.)
Они женаты, и теперь их сорок. А у подножия стены вода обнажила один камень.
]], TR = [[
Davetlisin | Balçık Kralı, Asit Kraliçesi'yle evleniyor. Her konuk kendini iki kez getiriyor. | Takım elbiseme dikkat.
İlk Dans | Kabarcıklar düğün dansını senin alanında çalışıyor. | Eteğime basma. Her şeyi eritir.
Hediyeler | Spor Ana bin çocuğunu getirdi. Ama pasta yok. | Geline merhaba deyin yavrularım.
Pirinç Atma | Pirinç atıyorlar. Aslında asit. | Pirinç kalmamış. Kusura bakmayın.
Gelin Kaçtı | Gelin suruna doğru kaçıyor, konuklar da peşinden. | Bir dakika istiyorum. YALNIZ!
Taş Masa | Bir cüce hediye masasını getirdi. Fırlatıyor. | Aile yadigârı. Tut!
Kimse Gitmiyor | On konuk vardı. Şimdi seksen, hepsi de susamış. | Listede on kişi vardı. Ben yazdım!
Sular Yükseliyor | Kaynaklar taştı, eğlence de onlarla geliyor. | Ağlamıyorum. Ben hep damlarım.
Şimdi Konuşun! | İtirazı olan konuşsun. Baron konuşuyor. | İtirazım var! Önce benimle dans etti!
Evet | Kral evetini surunun üstünde demek istiyor. Manzarası güzel. | Blup! (Yani: Evet.)
Evlendiler, şimdi kırk kişiler. Surunun dibinde sel bir taşı açığa çıkardı.
]] })

-- Last Gate. All whom one has beaten come back. Who wrote the letters to them has time.
tale(20, [[
gate gold     | evening | reunion   | Gatebreaker
frost blue    | mist !  | thaw      | Frost Maw
ring pink     | dusk    | honeymoon | Slime King
book steel    | night   | appeal    | Hollow Judge
mail red      | gloom   | banners   | Black Banner
sleep violet  | night   | moonless  | Moon Swallower
mask pink     | evening | encore    | Imp Duke
swords red    | dusk !  | sides     | Cinder Twin
flag violet   | gloom   | everybody | Black Banner
clock gold    | gloom ! | siege     | The Last Siege
]], {
EN = [[
The Curtain Was Too Short | Behind the Last Gate they all wait, whom you have beaten. The first ones know the way. | It reached to my knees. To my KNEES!
It Is Cold Again | Frost Maw has practised. His snowmen have brought scarves. | I can blow for an hour now.
A Second Honeymoon | The newly-weds are back. They have children. Count them. | Blub? (He says: Remember us?)
The Appeal | The court of the ruins sits once more. You are late again. | The case is open. So is your wall.
Who Wrote the Letters? | Each of them had got one: "Try this wall." Here is the banner with that seal. | I only carry the post. And the army.
No More Moon | A cub has swallowed the moon, and is still hungry. | I was a cub yesterday.
One More Dance | The Duke's ball goes on. This time nobody wears a mask. | Your invitation? I AM the invitation!
The Twins Agree | For the first time in their lives: you are in the way. | He is right. I hate that.
All of Them | From every land somebody, in the order in which you won. | The last letter is for you. Read it well.
He Has Time | He has stormed every wall there is. Yours he has saved for last. | I have all the time in the world.
Yours is the first wall that held. He puts his hat down, and asks whether he may come in. You make tea.
]], CH = [[
门帘太短了 | 你打败过的都等在最后之门后面。最先来的认得路。 | 只到我的膝盖！膝盖！
又变冷了 | 霜口练过了，他的雪人还围了围巾。 | 我现在能吹一个钟头。
再度蜜月 | 新婚夫妇回来了，还带着孩子。数数看。 | 咕噜？（他说：还记得我们吗？）
上诉 | 废墟法庭再次开庭，你又迟到了。 | 案子重开了，你的墙也一样。
信是谁写的？ | 他们都收到过一封信：“试试这座城墙。”印章就在这面旗上。 | 我只管送信，还有带兵。
月亮没了 | 一只幼崽吞了月亮，还没吃饱。 | 昨天我还是只幼崽。
再跳一支 | 公爵的舞会还没完，这次谁也不戴面具。 | 请柬？我就是请柬！
双子和好 | 他们生平头一次意见一致：你挡路了。 | 他说得对，真讨厌。
全都来了 | 每片土地都来了人，按你取胜的顺序。 | 最后一封信是给你的，好好读。
他有的是时间 | 他攻破过天下所有的城墙，把你的留到了最后。 | 我有的是时间。
你的城墙是第一座守住的。他放下帽子，问能不能进来。你泡了茶。
]], JA = [[
短すぎたカーテン | 最後の門の向こうで、あなたが倒した者がみな待っています。最初の者は道を知っています。 | 膝までしかなかった。膝だぞ！
また寒くなる | 霜の口は練習しました。雪だるまはマフラー付きです。 | 今なら一時間は吹ける。
二度目の蜜月 | 新婚の二人が子どもを連れて戻りました。数えてみて。 | ぶく？（覚えてる？の意味）
控訴 | 廃墟の法廷がまた開きます。あなたはまた遅刻です。 | 審理は開かれた。城壁もだ。
手紙の主は？ | みな「この城壁を試せ」という手紙を受け取りました。その印がこの旗に。 | 私は運ぶだけだ。手紙と軍をな。
月が消えた | 子どもの獣が月を呑み、まだ空腹です。 | 昨日はまだ子どもだった。
もう一曲 | 公爵の舞踏会は続きます。今度は誰も仮面なしです。 | 招待状？私が招待状だ！
双子の仲直り | 生まれて初めて意見が合いました。あなたが邪魔です。 | 彼が正しい。腹が立つ。
全員集合 | どの土地からも誰かが、あなたが勝った順に来ます。 | 最後の手紙は君宛てだ。よく読め。
時間はある | 彼はすべての城壁を落としました。あなたのは最後に残してあります。 | 時間ならいくらでもある。
持ちこたえた城壁は初めてです。彼は帽子を置き、入ってもいいかと尋ねます。あなたはお茶をいれます。
]], KO = [[
너무 짧은 커튼 | 마지막 문 너머에 당신이 이긴 이들이 모두 기다립니다. 첫 손님은 길을 압니다. | 무릎까지밖에 안 왔어. 무릎!
다시 춥다 | 서리 아가리가 연습했습니다. 눈사람은 목도리까지 둘렀습니다. | 이제 한 시간은 불 수 있다.
두 번째 신혼 | 신혼부부가 아이들을 데리고 돌아왔습니다. 세어 보세요. | 부글? (우리 기억해? 라는 뜻)
항소 | 폐허의 법정이 다시 열립니다. 당신은 또 늦었습니다. | 재판이 열렸다. 성벽도 열린다.
편지는 누가? | 모두 편지를 받았습니다. "이 성벽을 쳐 보라." 그 인장이 이 깃발에 있습니다. | 난 나를 뿐이다. 편지와 군대를.
달이 없다 | 새끼 짐승이 달을 삼키고도 배고파합니다. | 어제까지 난 새끼였다.
한 곡 더 | 공작의 무도회는 계속됩니다. 이번엔 아무도 가면을 안 씁니다. | 초대장? 내가 초대장이다!
쌍둥이의 화해 | 난생처음 뜻이 맞았습니다. 당신이 걸리적거린답니다. | 저 녀석이 맞아. 짜증 나.
모두 다 | 모든 땅에서 누군가가, 당신이 이긴 순서대로 옵니다. | 마지막 편지는 네 것이다. 잘 읽어라.
그에겐 시간이 있다 | 그는 모든 성벽을 무너뜨렸습니다. 당신 것은 마지막으로 아껴 두었습니다. | 시간이라면 얼마든지 있다.
버텨 낸 성벽은 처음입니다. 그는 모자를 내려놓고 들어가도 되느냐고 묻습니다. 당신은 차를 끓입니다.
]], RU = [[
Короткая штора | За Последними вратами ждут все, кого вы победили. Первые знают дорогу. | Она мне по колено. ПО КОЛЕНО!
Снова холодно | Морозная пасть тренировалась. Снеговики пришли в шарфах. | Теперь я могу дуть целый час.
Второй медовый месяц | Молодожёны вернулись, с детьми. Пересчитайте. | Бульк? (То есть: помните нас?)
Апелляция | Суд руин заседает снова. Вы опять опоздали. | Дело открыто. Ваша стена тоже.
Кто писал письма? | Каждый получил письмо: «Попробуй эту стену». Вот знамя с той печатью. | Я только ношу почту. И армию.
Луны больше нет | Детёныш проглотил луну и всё ещё голоден. | Вчера я был детёнышем.
Ещё один танец | Бал Герцога продолжается. Теперь все без масок. | Приглашение? Приглашение — это Я!
Близнецы согласны | Впервые в жизни: вы им мешаете. | Он прав. Терпеть этого не могу.
Все до одного | Кто-то из каждой земли, в том порядке, в каком вы побеждали. | Последнее письмо — вам. Читайте внимательно.
У него есть время | Он взял все стены на свете. Вашу приберёг напоследок. | У меня есть всё время мира.
Ваша стена устояла первой. Он кладёт шляпу и спрашивает, можно ли войти. Вы ставите чай.
]], TR = [[
Perde Kısa Geldi | Son Kapı'nın ardında yendiğin herkes bekliyor. İlk gelenler yolu biliyor. | Dizime kadardı. DİZİME!
Yine Soğuk | Ayaz Ağız çalışmış. Kardan adamlar atkı takmış. | Artık bir saat üfleyebiliyorum.
İkinci Balayı | Yeni evliler döndü. Çocukları var. Say bakalım. | Blup? (Yani: Bizi hatırladın mı?)
Temyiz | Harabelerin mahkemesi yine toplandı. Yine geç kaldın. | Dava açık. Surun da.
Mektupları Kim Yazdı? | Her birine bir mektup gelmiş: "Bu suru dene." İşte o mührün sancağı. | Ben yalnızca postayı taşırım. Bir de orduyu.
Ay Yok Artık | Bir yavru ayı yuttu, hâlâ da aç. | Daha dün yavruydum.
Bir Dans Daha | Dükün balosu sürüyor. Bu kez kimse maske takmıyor. | Davetiye mi? Davetiye BENİM!
İkizler Anlaştı | Ömürlerinde ilk kez: Yollarındasın. | O haklı. Bundan nefret ediyorum.
Hepsi Birden | Her diyardan biri, senin yendiğin sırayla. | Son mektup sana. İyi oku.
Onun Vakti Var | Dünyadaki bütün surları yıktı. Seninkini sona sakladı. | Dünyanın bütün vakti benim.
İlk dayanan sur seninki. Şapkasını bırakıp girebilir miyim diye soruyor. Çay koyuyorsun.
]] })

return { TaleConfig = tales }
