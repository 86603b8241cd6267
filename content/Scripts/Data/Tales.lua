-- Twenty lands, each with a tale in ten stages. The first table has a line for each stage: picture and colour | hour, with "!" for the land's bad weather
-- (Data/Stages) | course (Data/Courses) | leader | ground, "-" for the land's usual one | what becomes of the leader in the closing picture, and with what:
-- buried, stuck, carried, rolled or barred. Without that, the stage closes with the thing that the tale is about.
-- Then the same ten stages in every language: name | what happens | what the leader says, if not his usual line. The last line is the end of the tale, told
-- after the land's lord has fallen.

require "Logic/Lines"

local tales = {}

local function tale(land, stages, texts)
  local told, language = {}, Texts.Language()
  Lines.Each(stages, function(sign, hour, course, leader, ground, finale)
    local light, isBad = table.unpack(Lines.Words(hour))
    told[#told + 1] = {
      icon = ("icon:%s/%s/round"):format(table.unpack(Lines.Words(sign))),
      hour = light, isBad = isBad ~= nil, course = course, leader = Lines.Figure(leader), ground = ground ~= "-" and ground or nil, finale = finale,
    }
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

-- Meadow: a giant has no door to his house, and sends wolves to fetch the player's.
tale(1, [[
paw gold      | dawn    | packs   | Pack Leader        | -           | buried stolen_door
fangs red     | noon    | dash    | Tusk Captain       | millside    | stuck oakgate_open
heart pink    | grey !  | flanks  | Pack Mother        | glen        | carried wolf
search steel  | day     | measure | Old Oak            | orchard     | rolled barrel
oakdoor teal  | evening | strayed | The Same Pack Leader | village     | barred oakgate
potion green  | dusk    | hinges  | Master Slick       | bridge      | carried oil_slime
coin gold     | night   | sold    | Parcel Fairy       | nightmarket | buried sold_door
people violet | mist !  | parade  | Granny Wolf        | ruin        | rolled barrel
fist red      | day     | heave   | Ram Sergeant       | hives       | stuck oakgate_open
gate gold     | gloom ! | moving  | Gatebreaker        | giantyard
]], {
EN = [[
Wolves at the Door | Wolves come for your gate! Hold the wall, then beat their leader.
The Boar's Turn | Boars knock with their heads. Tap them when they glow: your door hits back!
A Mother Calls | Cubs want your supper! Their mother pulls your door off, and in they run.
The Tape Measure | They measure your gate. Tap whoever glows: his tape snaps back! | A door of oak? That was my cousin!
The Wrong Door | Stolen doors, all in a row. Tap the one that shines! | Why does nobody number these doors?
Oil for the Hinges | Slimes oil your door, and it slips away. Tap it: it slips back through them all! | Shh! We are sneaking!
Sold Already | A fairy has sold your gate to the giant. Tap the parcel: return to sender! | Sign here, please.
Family Business | Cubs learn to steal doors. Tap yours: it falls on their friends! | Watch closely, children.
One, Two, Heave! | Three boars push at once. Tap as they glow: one blow sends all three flying! | One, two… What comes after two?
The Giant Himself | He comes for your door, and his friends try all their tricks again! | There is a draught in my house. Give me that gate!
The giant goes home with a thick curtain. In the woods, somebody lays a very long table.
]], CH = [[
狼来敲门 | 狼群冲着你的城门来了！守住城墙，再放倒它们的首领。
轮到野猪了 | 野猪用头敲门。等它们发光就点，让城门撞回去！
狼妈妈来访 | 小狼想吃你的晚饭！狼妈妈拔掉城门，放它们冲进来。
卷尺 | 他们在量你的城门。谁发光就点谁，卷尺会弹回去！ | 橡木门？那是我表哥！
拿错了门 | 偷来的门排成一排，点发光的那扇！ | 这些门怎么都不编号？
给门轴上油 | 史莱姆给你的门上了油，门溜走了。点它，它会滑回来撞倒他们！ | 嘘！我们在偷偷摸摸！
早已卖出 | 仙子把你的城门卖给了巨人。点那个包裹，退回寄件人！ | 请在这里签字。
家传手艺 | 狼外婆教小狼偷城门。搅了这堂课，让门砸在他们头上！ | 孩子们，看仔细了。
一、二、推！ | 三头野猪一起推。发光就点，一门撞飞三头！ | 一、二……二后面是几？
巨人亲自来 | 他来取你的门，手下把老花招全使出来了！ | 我家里漏风，把城门给我！
巨人带着一条厚门帘回家了。树林里，有人摆起一张长长的桌子。
]], JA = [[
戸口の狼 | 狼たちが城門を狙っています！城壁を守り、群れの長を倒そう！
次は猪 | 猪は頭で扉を叩きます。光ったらタップ、扉で打ち返しましょう！
母さんが来た | 子狼があなたの夕食を狙います！母親が扉を外し、みな駆け込みます。
巻き尺 | 門の寸法を測っています。光ったらタップ、巻き尺がはね返る！ | 樫の扉だと？わしの従兄だぞ！
間違えた扉 | 盗まれた扉が一列に。光る扉をタップ！ | なぜ扉に番号がないんだ？
蝶番に油 | スライムが扉に油を塗りました。タップすれば滑って戻り、敵を倒します！ | しーっ！忍び足だぞ！
もう売れました | 妖精が城門を巨人に売りました。小包をタップして送り返そう！ | ここに署名をお願いします。
家業 | 子狼が門の盗み方を習っています。扉を落として授業を台無しに！ | よく見ておくのよ。
いち、に、それ！ | 猪が3頭同時に来ます。光ったらタップ、一撃で3頭とも飛ぶ！ | いち、に…その次は何だ？
巨人のお出まし | 巨人が扉を取りに来ました。仲間も得意技を総動員です！ | 家にすきま風が入る。その門をよこせ！
巨人は厚いカーテンを持って帰りました。森では誰かが、とても長い食卓を並べています。
]], KO = [[
문 앞의 늑대 | 늑대들이 성문을 탐냅니다! 성벽을 지키고 우두머리를 쓰러뜨리세요.
멧돼지 차례 | 멧돼지는 머리로 문을 두드립니다. 빛날 때 탭하면 문이 되받아칩니다!
엄마의 방문 | 새끼 늑대가 당신의 저녁밥을 노립니다! 엄마가 문을 떼면 모두 뛰어듭니다.
줄자 | 성문의 치수를 잽니다. 빛나면 탭하세요, 줄자가 튕깁니다! | 참나무 문? 내 사촌이잖아!
엉뚱한 문 | 훔친 문이 한 줄로 섰습니다. 빛나는 문을 탭하세요! | 왜 문에 번호가 없는 거야?
경첩에 기름 | 슬라임이 문에 기름칠을 했습니다. 탭하면 적을 뚫고 미끄러져 돌아옵니다! | 쉿! 몰래 가는 중이야!
이미 팔린 문 | 요정이 성문을 거인에게 팔았습니다. 소포를 탭해 반송하세요! | 여기 서명해 주세요.
가업 | 새끼 늑대들이 성문 훔치는 법을 배웁니다. 문을 떨어뜨려 수업을 망치세요! | 얘들아, 잘 보렴.
하나, 둘, 영차! | 멧돼지 셋이 한꺼번에 밉니다. 빛날 때 탭하면 셋 다 날아갑니다! | 하나, 둘… 둘 다음이 뭐지?
거인이 직접 | 거인이 문을 가지러 왔습니다. 부하들도 온갖 꾀를 다시 씁니다! | 집에 외풍이 들어. 그 성문 내놔!
거인은 두꺼운 커튼을 들고 돌아갔습니다. 숲에서는 누가 아주 긴 식탁을 차립니다.
]], RU = [[
Волки у двери | Волкам нужны ваши ворота! Держите стену, потом свалите вожака.
Ход кабана | Кабаны стучат головой. Засияют — коснитесь их: дверь даст сдачи!
Визит мамы | Волчата хотят ваш ужин! Мама срывает дверь, и они бегут внутрь.
Рулетка | Они меряют ваши ворота. Коснитесь того, кто засияет! | Дверь из дуба? Это был кузен!
Не та дверь | Краденые двери стоят в ряд. Коснитесь сияющей! | Почему на дверях нет номеров?
Масло для петель | Слизни смазали вашу дверь. Коснитесь её: она вернётся прямо сквозь них! | Тсс! Мы крадёмся!
Уже продано | Фея продала ваши ворота великану. Коснитесь посылки: вернуть отправителю! | Распишитесь вот здесь.
Семейное дело | Волчата учатся воровать ворота. Сорвите урок: уроните дверь на их друзей! | Смотрите внимательно, дети.
Раз, два, взяли! | Три кабана толкают разом. Засияют — коснитесь их: дверь отбросит всех! | Раз, два… А что после двух?
Сам великан | Он пришёл за вашей дверью, а друзья снова пробуют все уловки! | У меня дома сквозняк. Отдай ворота!
Великан ушёл домой с толстой шторой. А в лесу кто-то накрывает очень длинный стол.
]], TR = [[
Kapıdaki Kurtlar | Kurtlar kapının peşinde! Suru koru, sonra liderlerini devir.
Sıra Domuzda | Domuzlar kapıyı kafayla çalar. Parlayınca dokun: kapın karşılık versin!
Anne Ziyareti | Yavrular yemeğini istiyor! Anneleri kapını söker, hepsi içeri koşar.
Mezura | Kapını ölçüyorlar. Parlayana dokun: mezura geri fırlar! | Meşe kapı mı? O benim kuzenimdi!
Yanlış Kapı | Aşırılan kapılar sıra sıra. Parlayana dokun! | Bu kapıların neden numarası yok?
Menteşeye Yağ | Balçıklar kapını yağladı. Dokun: hepsinin içinden geçip geri kayar! | Şşş! Gizlice geliyoruz!
Çoktan Satıldı | Bir peri kapını devin birine satmış. Pakete dokun: gönderene iade! | Şurayı imzalayın lütfen.
Aile Mesleği | Yavrular kapı aşırmayı öğreniyor. Dersi boz: kapıyı dostlarının üstüne düşür! | İyi izleyin çocuklar.
Bir, İki, Hop! | Üç domuz birden itiyor. Parlayınca dokun: kapın hepsini uçurur! | Bir, iki… İkiden sonra ne gelir?
Devin Kendisi | Kapını almaya geldi, dostları da bütün oyunlarını yeniden deniyor! | Evimde cereyan var. Ver o kapıyı!
Dev eve kalın bir perdeyle döndü. Ormanda ise biri upuzun bir sofra kuruyor.
]] })

-- Autumn Woods: an old wolf retires, and his friends want to serve the player at the feast.
tale(2, [[
paw gold     | day     | table      | Harvest Fairy | -
tree green   | noon    | camp       | Old Oak       | toadstools
meat red     | evening | giant      | Gatebreaker   | fork
gift gold    | day     | crowd      | Harvest Fairy | pumpkinfield
search red   | grey !  | blame      | Old Oak       | cabbages
shout violet | dusk    | procession | Harvest Fairy | birches
ankh gold    | evening | sides      | Dune Pharaoh  | guestbeds
ingot pink   | night   | cake       | Old Oak       | jacks
sleep steel  | mist !  | ambush     | Harvest Fairy | hollowlog
fangs gold   | gloom ! | lasttooth  | Old Fang      | fangs
]], {
EN = [[
The Long Table | An old wolf retires. His friends give a feast, and you are the menu. | Ripe at last. Wash them, please.
Setting the Table | The trees are the table. They walk up by themselves. | Elbows off me!
The Giant's Spoon | The giant has smelled the soup from afar. He has brought a spoon. | The curtain makes a fine napkin.
Pumpkins! | The pumpkins are ripe. Nobody dares to cut the biggest one. | The big one is called Susan.
The Soup Is Gone | Somebody has eaten it already. Everybody looks at you. | It wasn't me. I drink water.
A Few Words | Everybody says a few words, always in the same order. | Dear guests, dear salad…
A Sleepless Guest | The Pharaoh couldn't sleep. Somebody takes bites out of his sun. | Four thousand years, and now this.
The Cake Walks | Eleven layers. The lowest one has roots. | Don't poke it. It is my uncle.
Who Wakes Him? | The guest of honour has dozed off. They hide, to surprise him. | Psst! All behind the trees!
One Last Bite | Old Fang has one tooth left. He has kept it for you. | One tooth. One bite. Then I retire.
He has kept the tooth, and sleeps by your fire. In the desert, the morning is late today.
]], CH = [[
长长的餐桌 | 老狼要退休了，朋友们为他设宴，主菜就是你。 | 终于熟了。麻烦洗一洗。
摆桌子 | 树就是桌子，它们自己走过来。 | 别把胳膊肘撑在我身上！
巨人的勺子 | 巨人老远闻到了汤香，自己带了勺子。 | 门帘当餐巾正好。
南瓜来了！ | 南瓜熟了，谁也不敢切最大的那个。 | 最大的那个叫苏珊。
汤不见了 | 有人先把汤喝了，大家都看着你。 | 不是我，我只喝水。
讲几句话 | 每人都要讲几句，顺序从来不变。 | 亲爱的来宾，亲爱的沙拉……
失眠的客人 | 法老睡不着，有人在一口口咬他的太阳。 | 四千年了，又来这一出。
蛋糕会走 | 一共十一层，最底下那层长着根。 | 别戳它，那是我叔叔。
谁去叫醒他？ | 主宾打起了瞌睡，大家躲起来要给他惊喜。 | 嘘！都到树后面去！
最后一口 | 老獠牙只剩一颗牙，专门留给你。 | 一颗牙，咬一口，然后退休。
他留着那颗牙，在你的火边睡着了。沙漠里，今天的早晨迟迟不来。
]], JA = [[
長い食卓 | 老いた狼の引退を祝う宴です。献立はあなたです。 | やっと熟れたわ。洗ってちょうだい。
食卓の支度 | 木が食卓です。自分で歩いて来ます。 | わしにひじをつくな！
巨人のさじ | 巨人が遠くからスープを嗅ぎつけ、さじを持参しました。 | カーテンはいいナプキンになる。
かぼちゃ！ | かぼちゃが実りました。一番大きい子は、誰も切れません。 | 大きい子はスーザンよ。
スープが消えた | 誰かがもう飲んでしまい、みながあなたを見ます。 | わしではない。水しか飲まん。
ひと言ずつ | みながひと言ずつ話します。いつも同じ順番です。 | お客様、そしてサラダの皆様…
眠れない客 | ファラオは眠れません。誰かが太陽をかじるのです。 | 四千年たって、今度はこれか。
歩くケーキ | 十一段です。一番下には根があります。 | つつくな。わしの叔父だ。
誰が起こす？ | 主賓が居眠りを始めました。みな隠れて驚かせるつもりです。 | しーっ！みんな木の後ろへ！
最後のひと噛み | 老いた牙には歯が一本だけ。あなたのために取ってあります。 | 歯一本、ひと噛み、それで引退だ。
歯は残したまま、彼はあなたの火のそばで眠っています。砂漠では、今日は朝が遅いようです。
]], KO = [[
긴 식탁 | 늙은 늑대가 은퇴합니다. 친구들이 잔치를 열고, 메뉴는 당신입니다. | 드디어 익었네. 씻어 주세요.
상 차리기 | 나무들이 식탁입니다. 스스로 걸어옵니다. | 내게 팔꿈치 올리지 마!
거인의 숟가락 | 거인이 멀리서 수프 냄새를 맡고 숟가락을 가져왔습니다. | 커튼은 냅킨으로 딱이야.
호박이다! | 호박이 익었습니다. 제일 큰 것은 아무도 못 자릅니다. | 제일 큰 애 이름은 수전이야.
수프가 없다 | 누가 벌써 먹었습니다. 모두 당신을 봅니다. | 난 아냐. 난 물만 마셔.
한마디씩 | 모두 한마디씩 합니다. 늘 같은 순서로요. | 친애하는 손님, 친애하는 샐러드…
잠 못 드는 손님 | 파라오가 잠을 못 잡니다. 누가 해를 베어 먹거든요. | 사천 년 만에 이런 일이라니.
걷는 케이크 | 열한 층입니다. 맨 아래층엔 뿌리가 있습니다. | 찌르지 마. 내 삼촌이야.
누가 깨울까? | 주인공이 졸고 있습니다. 다들 숨어서 놀래 주려 합니다. | 쉿! 모두 나무 뒤로!
마지막 한 입 | 늙은 송곳니에겐 이가 하나 남았습니다. 당신을 위해 아꼈습니다. | 이 하나. 한 입. 그리고 은퇴.
그는 이를 간직한 채 당신 모닥불 곁에서 잡니다. 사막에서는 오늘 아침이 늦습니다.
]], RU = [[
Длинный стол | Старый волк уходит на покой. Друзья дают пир, а в меню — вы. | Наконец-то созрели. Помойте их.
Накрываем на стол | Столы — это деревья. Они приходят сами. | Уберите с меня локти!
Ложка великана | Великан издалека учуял суп. Ложку он принёс свою. | Штора — отличная салфетка.
Тыквы! | Тыквы поспели. Самую большую никто не решается резать. | Самую большую зовут Сюзанна.
Суп исчез | Его уже кто-то съел. Все смотрят на вас. | Это не я. Я пью воду.
Пара слов | Каждый говорит пару слов, всегда по порядку. | Дорогие гости, дорогой салат…
Бессонный гость | Фараону не спится. Кто-то кусает его солнце. | Четыре тысячи лет, и вот опять.
Торт идёт | Одиннадцать слоёв. У нижнего корни. | Не тыкайте. Это мой дядя.
Кто его разбудит? | Виновник торжества задремал. Все прячутся: будет сюрприз. | Тсс! Все за деревья!
Последний укус | У Старого Клыка остался один зуб. Он берёг его для вас. | Один зуб. Один укус. И на покой.
Зуб остался при нём, а сам он спит у вашего огня. В пустыне сегодня утро запаздывает.
]], TR = [[
Uzun Sofra | Yaşlı bir kurt emekli oluyor. Dostları şölen veriyor, menüde sen varsın. | Sonunda oldular. Yıkayın lütfen.
Sofra Kuruluyor | Masalar ağaçtan. Kendileri yürüyüp geliyor. | Dirseğini üstümden çek!
Devin Kaşığı | Dev çorbanın kokusunu uzaktan almış. Kaşığını da getirmiş. | Perde güzel peçete oluyor.
Balkabakları! | Kabaklar oldu. En büyüğünü kesmeye kimse cesaret edemiyor. | En büyüğünün adı Suzan.
Çorba Yok | Biri çoktan içmiş. Herkes sana bakıyor. | Ben değildim. Ben su içerim.
Birkaç Söz | Herkes birkaç söz söylüyor, hep aynı sırayla. | Sayın konuklar, sayın salata…
Uykusuz Konuk | Firavun uyuyamıyor. Biri güneşini ısırıyor. | Dört bin yıl sonra bir de bu.
Pasta Yürüyor | On bir kat. En alttakinin kökleri var. | Dürtme. O benim amcam.
Kim Uyandıracak? | Onur konuğu uyuyakaldı. Sürpriz için saklanıyorlar. | Şşt! Herkes ağaçların arkasına!
Son Bir Isırık | Yaşlı Diş'in tek dişi kaldı. Onu sana sakladı. | Bir diş. Bir ısırık. Sonra emeklilik.
Dişini sakladı, şimdi ateşinin başında uyuyor. Çölde ise bugün sabah gecikiyor.
]] })

-- Amber Desert: somebody eats the sun, one bite a day.
tale(3, [[
apple gold   | bitten   | nibble  | Dune Pharaoh  | -
coin teal    | bitten   | bazaar  | Scorpion King | bazaar
sleep violet | halved   | early   | Old Fang      | redrocks
target red   | halved   | earshot | Dune Pharaoh  | sphinxes
lantern gold | sliver ! | thieves | Scorpion King | wishlamp
ankh violet  | sliver   | risen   | Dune Pharaoh  | sarcophagi
gem blue     | crumb    | glitter | Pearl Crab    | oasis
eye steel    | crumb    | seek    | Scorpion King | cactusgarden
spikes gold  | crumb !  | crumb   | Dune Pharaoh  | boneyard
torch red    | eaten    | eclipse | Sun Eater     | obelisks
]], {
EN = [[
A Bite Is Missing | Something has bitten a piece out of the sun. Gather the rest in your burning glass. | Turn that light off! I am trying to be dead.
Shade for Sale | The Scorpion King sells shade. Business has never been better. | Buy one, get stung for free.
Too Early for Bed | Old Fang thought that it was night, and came to hunt. | I had only just woken up!
Half a Sun | Half is left. The archers aim by ear. | Say something. Louder. Thank you.
The Lamp Thieves | The sun is not enough for him. Now his people steal lamps. | Hand over the lamp. Slowly.
Good Morning, Mummies | They think that it is evening, and get up. | I sleep at last, and they get up.
Something Glitters | A crab from the coast collects whatever still glitters. | Is that a button? Mine.
Hide and Seek | Nobody sees the scorpions. They don't see you either. | Warm. Warmer. Hot!
The Last Crumb | One crumb of the sun is left. He keeps it for dessert. | Don't look at him while he eats.
Lights Out | In the whole desert one lamp still burns. It is yours. | One light left. Smells like oil.
It was too hot for him: he had to spit it out. The sun rolls off toward the sea, a little wet.
]], CH = [[
缺了一口 | 不知什么东西咬掉了一块太阳。用聚光镜收住剩下的光。 | 把灯关了！我在好好当死人呢。
卖阴凉 | 蝎王卖起了阴凉，生意从没这么好。 | 买一份，免费蜇一下。
天黑太早 | 老獠牙以为天黑了，出来打猎。 | 我才刚睡醒！
半个太阳 | 只剩一半，弓箭手靠耳朵瞄准。 | 说句话。大声点。谢谢。
偷灯贼 | 太阳还不够他吃，手下又来偷灯。 | 把灯交出来，慢慢地。
早安，木乃伊 | 他们以为到了晚上，都起床了。 | 我刚睡着，他们倒起来了。
闪闪发光 | 海边来的螃蟹，见到发光的就捡。 | 那是纽扣吗？我的。
捉迷藏 | 谁也看不见蝎子，它们也看不见你。 | 近了。更近了。抓到了！
最后一点渣 | 太阳只剩一点渣，他留着当甜点。 | 他吃东西时别盯着看。
熄灯 | 整片沙漠只剩一盏灯亮着，就是你的。 | 只剩一盏灯，闻着有油味。
太阳太烫，他只好吐了出来。太阳湿漉漉地滚向大海。
]], JA = [[
ひと口足りない | 何かが太陽をひと口かじりました。残りの光はレンズで集めましょう。 | 明かりを消せ！死んでいる最中だ。
日陰売ります | サソリの王が日陰を売っています。かつてない繁盛です。 | 一つ買えば、ひと刺し無料だ。
早すぎる夜 | 老いた牙が夜だと思い、狩りに出て来ました。 | 今起きたばかりなのに！
半分の太陽 | 残りは半分。射手は耳で狙います。 | 何か言え。もっと大きく。どうも。
ランプ泥棒 | 太陽では足りず、手下がランプを盗みに来ます。 | ランプをよこせ。ゆっくりとな。
おはよう、ミイラ | 夜になったと思い、みな起き出しました。 | やっと眠れたら、皆が起きた。
光るもの | 海辺の蟹が、まだ光るものを集めています。 | それはボタン？わたしの。
かくれんぼ | サソリは誰にも見えません。サソリからも見えません。 | 近い。もっと近い。そこだ！
最後のかけら | 太陽はあとひとかけら。食後に取ってあります。 | 食事中の彼を見てはならん。
消灯 | 砂漠でまだ燃える明かりは一つ。あなたのです。 | 残る光は一つ。油の匂いだ。
熱すぎて、彼は吐き出しました。太陽は少し濡れて、海の方へ転がって行きます。
]], KO = [[
사라진 한 입 | 무언가가 해를 한 입 베어 먹었습니다. 남은 빛은 렌즈로 모으세요. | 불 좀 꺼라! 죽어 있는 중이다.
그늘 팝니다 | 전갈왕이 그늘을 팝니다. 이렇게 잘된 적이 없습니다. | 하나 사면 한 방은 공짜다.
너무 이른 밤 | 늙은 송곳니가 밤인 줄 알고 사냥을 나왔습니다. | 방금 일어났는데!
반쪽 해 | 반만 남았습니다. 궁수들은 귀로 겨눕니다. | 말해 봐라. 더 크게. 고맙다.
등불 도둑 | 해로는 모자라서 이제 부하들이 등불을 훔칩니다. | 등불을 내놔. 천천히.
미라의 아침 | 저녁인 줄 알고 모두 일어났습니다. | 겨우 잠드니 저것들이 깨는군.
반짝이는 것 | 바닷가 게가 아직 반짝이는 것을 모읍니다. | 저거 단추야? 내 거.
숨바꼭질 | 아무도 전갈을 못 봅니다. 전갈도 당신을 못 봅니다. | 가깝다. 더 가깝다. 찾았다!
마지막 부스러기 | 해가 부스러기만 남았습니다. 후식으로 아낍니다. | 그가 먹을 땐 쳐다보지 마라.
불이 꺼지다 | 사막에 아직 타는 등불은 하나, 당신 것입니다. | 불빛 하나 남았군. 기름 냄새.
너무 뜨거워서 도로 뱉었습니다. 해는 조금 젖은 채 바다로 굴러갑니다.
]], RU = [[
Не хватает кусочка | Кто-то откусил кусок солнца. Соберите остаток зажигательным стеклом. | Погасите свет! Я тут мёртвый.
Продаётся тень | Король скорпионов торгует тенью. Дела идут как никогда. | Купи одну — укус в подарок.
Рано спать | Старый Клык решил, что уже ночь, и вышел на охоту. | Я же только проснулся!
Полсолнца | Осталась половина. Лучники целятся на слух. | Скажите что-нибудь. Громче. Спасибо.
Похитители ламп | Солнца ему мало. Теперь его люди крадут лампы. | Лампу сюда. Медленно.
С добрым утром, мумии | Они решили, что уже вечер, и встали. | Только я уснул — встали они.
Что-то блестит | Краб с побережья собирает всё, что ещё блестит. | Это пуговица? Моя.
Прятки | Скорпионов никто не видит. Они вас тоже. | Тепло. Теплее. Горячо!
Последняя крошка | От солнца осталась крошка. Он бережёт её на десерт. | Не смотрите, когда он ест.
Гасим свет | Во всей пустыне горит одна лампа. Ваша. | Остался один огонёк. Пахнет маслом.
Солнце оказалось горячим, и он его выплюнул. Оно катится к морю, слегка мокрое.
]], TR = [[
Bir Lokma Eksik | Bir şey güneşten bir lokma koparmış. Kalanını merceğinde topla. | Işığı kapatın! Şurada ölü yatıyoruz.
Satılık Gölge | Akrep Kralı gölge satıyor. İşler hiç bu kadar iyi olmamıştı. | Bir alana bir sokma bedava.
Erken Gece | Yaşlı Diş gece oldu sanmış, ava çıkmış. | Daha yeni uyanmıştım!
Yarım Güneş | Yarısı kaldı. Okçular kulakla nişan alıyor. | Bir şey söyle. Bağır. Sağ ol.
Lamba Hırsızları | Güneş ona yetmiyor. Adamları şimdi lamba çalıyor. | Lambayı ver. Yavaşça.
Günaydın Mumyalar | Akşam oldu sanıp kalktılar. | Tam uyudum, onlar kalktı.
Bir Şey Parlıyor | Kıyıdan bir yengeç hâlâ parlayan her şeyi topluyor. | O düğme mi? Benim.
Saklambaç | Akrepleri kimse görmüyor. Onlar da seni görmüyor. | Sıcak. Daha sıcak. Buldum!
Son Kırıntı | Güneşten bir kırıntı kaldı. Onu tatlıya saklıyor. | O yerken sakın bakma.
Işıklar Söndü | Koca çölde tek lamba yanıyor. Seninki. | Bir ışık kaldı. Yağ kokuyor.
Güneş çok sıcaktı, geri tükürdü. Biraz ıslak, denize doğru yuvarlanıyor.
]] })

-- Lighthouse Shore: the sea wants its beach back, and sends a bailiff.
tale(4, [[
mail blue    | dawn    | tide     | Pearl Crab    | bottlepost
note violet  | day     | camp     | Great Octopus | piers
torch gold   | noon    | sides    | Sun Eater     | lido
rune violet  | noon    | shields  | Pearl Crab    | inkwell
drop blue    | grey !  | hightide | Great Octopus | stilthouses
key gold     | evening | ambush   | Pearl Crab    | -
frost blue   | dusk    | scouts   | Frost Giant   | icebergs
fish teal    | dawn    | lowtide  | Great Octopus | wreck
stairs steel | night ! | giant    | Pearl Crab    | movinglight
trident blue | gloom ! | bailiff  | Tide Warden   | tidecourt
]], {
EN = [[
A Wet Letter | The sea wants its beach back. A crab brings the letter. | Sand: mine. Shells: mine. You: move.
The Last Reminder | The octopus has signed it. Eight times. | Sign here, here, here, here, here…
Lost: One Sun | The Sun Eater looks for his dinner. It rolled this way. | Round. Yellow. Answers to “Sun”.
Ink on Everything | Squids stamp whatever they will take away. Your boots, too. | Lift your foot. Thank you.
High Tide | The road is under water. Nobody had read the small print. | Clause eight, arm eight.
The New Keeper | A crab has moved into the lighthouse, and changed the lock. | The lamp stays on. The lamp is mine.
Cold Feet in the Sea | From the north somebody comes wading, and the water freezes. | I only followed the beach.
Low Tide | The water is gone. Whoever stood in it is still there. | Pull the plug, they said. So I did.
The Lighthouse Moves | They want to carry it away, and need your road for it. | Left a bit. Mind the top!
The Bailiff | The Tide Warden takes everything, up to your doorstep. | The sea remembers. In writing.
You show him a receipt, and the sea withdraws. It has left some ice behind.
]], CH = [[
湿漉漉的信 | 大海要收回沙滩，派螃蟹送来了信。 | 沙子我的，贝壳我的，你走开。
最后通知 | 章鱼在上面签了名，签了八次。 | 签这里、这里、这里、这里……
寻日启事 | 食日者在找他的晚饭，它往这边滚了。 | 圆的，黄的，叫它“太阳”会答应。
到处是墨 | 墨鱿给要搬走的东西盖章，你的靴子也盖了。 | 抬脚，谢谢。
涨潮 | 水漫上了大路，谁也没看附加条款。 | 第八条，第八条手臂。
新的守塔人 | 螃蟹搬进了灯塔，还换了锁。 | 灯要亮着，灯是我的。
海水冻脚 | 有人从北边蹚水过来，海水都结了冰。 | 我只是沿着沙滩走。
退潮 | 水没了，站在水里的还在。 | 他们说拔塞子，我就拔了。
灯塔搬家 | 他们要把灯塔搬走，得借你的路。 | 往左一点，当心塔顶！
讨债人 | 潮汐守卫要收走一切，一直收到你家门口。 | 大海都记得，白纸黑字。
你拿出一张收据，大海就退了，只留下一些冰。
]], JA = [[
濡れた手紙 | 海が砂浜を返せと言っています。手紙は蟹が届けました。 | 砂も貝もわたしの。どいて。
最後の督促 | タコが署名しました。八回も。 | ここと、ここと、ここと、ここに…
迷子の太陽 | 日喰らいが夕食を探しています。こちらへ転がったそうです。 | 丸くて黄色い。名前は「太陽」だ。
墨だらけ | 持ち去る物にイカが判を押します。あなたの長靴にも。 | 足を上げて。どうも。
満ち潮 | 水が道まで来ました。小さな字を誰も読まなかったのです。 | 第八条、八本目の足だ。
新しい灯台守 | 蟹が灯台に引っ越し、鍵を替えました。 | 明かりは消さない。わたしの。
冷たい足 | 北から誰かが海を歩いて来ます。水が凍ります。 | 浜をたどって来ただけだ。
引き潮 | 水が引きました。中にいた者はまだ立っています。 | 栓を抜けと言われ、抜いたのだ。
灯台の引っ越し | 灯台を運ぶそうです。あなたの道を通ります。 | 少し左。てっぺんに注意！
執行官 | 潮の番人が、玄関先まですべて差し押さえます。 | 海は覚えている。書面でな。
領収書を見せると、海は引きました。氷を少し残して。
]], KO = [[
젖은 편지 | 바다가 모래밭을 돌려 달랍니다. 게가 편지를 가져왔습니다. | 모래 내 거. 조개 내 거. 넌 비켜.
마지막 독촉 | 문어가 서명했습니다. 여덟 번이나요. | 여기, 여기, 여기, 여기에…
해를 찾습니다 | 태양을 먹는 자가 저녁밥을 찾습니다. 이쪽으로 굴러왔답니다. | 둥글고 노랗고, 이름은 “해”다.
온통 먹물 | 가져갈 물건에 오징어가 도장을 찍습니다. 당신 장화에도요. | 발 들어 주세요. 고마워요.
밀물 | 물이 길까지 찼습니다. 작은 글씨를 아무도 안 읽었거든요. | 제8조, 여덟째 팔.
새 등대지기 | 게가 등대로 이사 와서 자물쇠를 바꿨습니다. | 불은 켜 둬. 불도 내 거.
바닷속 시린 발 | 북쪽에서 누가 걸어오자 물이 얼어붙습니다. | 바닷가를 따라왔을 뿐이다.
썰물 | 물이 빠졌습니다. 그 안에 서 있던 이들은 그대로입니다. | 마개를 뽑으래서 뽑았지.
등대 이사 | 등대를 옮기려 합니다. 당신의 길을 써야 한답니다. | 조금 왼쪽. 꼭대기 조심!
집행관 | 조수의 파수꾼이 문턱까지 모조리 가져갑니다. | 바다는 기억한다. 문서로.
영수증을 보이자 바다가 물러갑니다. 얼음을 조금 남기고요.
]], RU = [[
Мокрое письмо | Море хочет свой пляж назад. Письмо принёс краб. | Песок мой. Ракушки мои. А ты уходи.
Последнее напоминание | Его подписал осьминог. Восемь раз. | Здесь, здесь, здесь и вот здесь…
Пропало солнце | Пожиратель солнца ищет свой ужин. Тот укатился сюда. | Круглое. Жёлтое. Зовут «Солнце».
Всё в чернилах | Кальмары ставят печать на всё, что унесут. На ваши сапоги тоже. | Поднимите ногу. Спасибо.
Прилив | Вода уже на дороге. Мелкий шрифт никто не читал. | Параграф восемь, рука восемь.
Новый смотритель | Краб занял маяк и сменил замок. | Лампа горит. Лампа моя.
Холодные ноги | С севера кто-то идёт вброд, и вода замерзает. | Я просто шёл вдоль берега.
Отлив | Вода ушла. Те, кто в ней стоял, остались. | Сказали вынуть пробку. Я вынул.
Переезд маяка | Они уносят маяк, и им нужна ваша дорога. | Чуть левее. Осторожно, верхушка!
Пристав | Страж прилива забирает всё до вашего порога. | Море помнит. В письменном виде.
Вы показали расписку, и море отступило. Оставило только немного льда.
]], TR = [[
Islak Mektup | Deniz kumsalını geri istiyor. Mektubu yengeç getirdi. | Kum benim. Kabuklar benim. Sen git.
Son Uyarı | Ahtapot imzalamış. Tam sekiz kez. | Şuraya, şuraya, bir de şuraya…
Kayıp Güneş | Güneş Yiyen akşam yemeğini arıyor. Bu yana yuvarlanmış. | Yuvarlak. Sarı. Adı “Güneş”.
Her Yer Mürekkep | Mürekkep balıkları götürülecekleri damgalıyor. Çizmelerini de. | Ayağını kaldır. Teşekkürler.
Met Zamanı | Su yolu bastı. Küçük yazıları kimse okumamış. | Madde sekiz, kol sekiz.
Yeni Bekçi | Bir yengeç fenere taşındı, kilidi de değiştirdi. | Lamba yanacak. Lamba benim.
Deniz Buz Gibi | Kuzeyden biri suda yürüyor, su da donuyor. | Kumsal boyunca geldim.
Cezir Zamanı | Su gitti. İçinde duranlar hâlâ orada. | Tıpayı çek dediler. Çektim.
Fener Taşınıyor | Feneri götürüyorlar, hem de senin yolundan. | Biraz sola. Tepesine dikkat!
İcra Memuru | Gelgit Bekçisi eşiğine kadar her şeyi alıyor. | Deniz unutmaz. Yazılı olarak.
Makbuzu gösterdin, deniz çekildi. Ardında biraz buz bıraktı.
]] })

-- Snowfield: the snowmen want to sit by the player's stove, and Frost Maw wants to blow it out.
tale(5, [[
torch gold    | dawn    | column   | Frost Giant     | -
boot steel    | day     | lee      | Tide Warden     | icebay
compass blue  | mist !  | lost     | Frost Giant     | snowvillage
eye violet    | evening | statues  | Snow Queen      | frostgarden
drop teal     | noon    | melting  | Frost Giant     | thaw
mountain blue | dusk    | snowball | Snow Queen      | igloos
ghost violet  | night   | scouts   | Headless Knight | runestones
cup gold      | dusk    | crew     | Frost Giant     | teatime
cloud steel   | mist !  | hush     | Snow Queen      | icearches
torch blue    | gloom ! | gusts    | Frost Maw       | icefangs
]], {
EN = [[
A Warm Rumour | Somebody wrote to the snowmen about your stove. They want to sit by it. | Small. Warm. May we come in?
One Behind the Other | They march in the yeti's lee, out of the wind. | I followed the ice. Now I am lost as well.
Snowed In | In the blizzard the column has lost its way. It comes from everywhere. | Is this north? It looks like north.
The Queen's Garden | The Snow Queen collects whatever stands still. | Hold still. It will be beautiful.
Somebody Melts | One came too near the fire. What lives inside is fast, and cross. | Who told them that stoves are nice?
The Snowball | The cubs have rolled a snowball. It is bigger than the yeti. | Mind the carrot. It is new.
Quiet, Please! | Somebody from the ruins complains of the noise. | Who is shouting? I can't see anybody.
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
吹灭它！ | 只要哪里还有火炉，霜吼就睡不着。 | 呼——是谁弄得这么暖和？
火炉还燃着，雪人躲得远远的，挥着手。有些邻居嫌太吵了。
]], JA = [[
暖かい噂 | 誰かが雪だるまにストーブのことを知らせました。そばに座りたいそうです。 | 小さい。暖かい。入ってもいい？
一列に並んで | 風の当たらないイエティの陰を行進します。 | 氷について来たら、私も迷った。
吹雪の中 | 吹雪で列がはぐれ、あちこちから現れます。 | こっちが北？北に見えるが。
女王の庭 | 雪の女王は、じっと立つものを集めます。 | 動かないで。きれいになるわ。
誰かが溶けた | 火に近づきすぎました。中の者は足が速く、怒っています。 | ストーブがいいなんて誰が言った？
雪玉 | 子イエティが雪玉を転がしました。イエティより大きいです。 | 人参に気をつけて。新品よ。
お静かに！ | 廃墟から騒音の苦情が来ました。 | 叫ぶのは誰だ？誰も見えんぞ。
船員にお茶を | 凍った船の船員たちも一杯飲みたいそうです。 | 砂糖は二つ。四十杯。
風が止まる | 丘の向こうで、大きな何かが息を吸います。 | 彼が来るわ。襟を閉めて。
吹き消せ！ | どこかでストーブが燃えていると、霜の口は眠れません。 | ふうう、誰がこんなに暖かくした？
ストーブはまだ燃えています。雪だるまは安全な所から手を振ります。うるさいと思った隣人もいました。
]], KO = [[
따뜻한 소문 | 누가 눈사람들에게 난로 이야기를 써 보냈습니다. 곁에 앉고 싶답니다. | 작다. 따뜻하다. 들어가도 돼?
한 줄로 | 바람이 덜 부는 예티 뒤에서 행진합니다. | 얼음을 따라왔더니 나도 길을 잃었다.
눈에 갇혀 | 눈보라에 길을 잃은 행렬이 사방에서 나타납니다. | 여기가 북쪽인가? 북쪽 같은데.
여왕의 정원 | 눈의 여왕은 가만히 서 있는 것을 모읍니다. | 가만히 있어. 아름다울 거야.
누가 녹았다 | 불에 너무 다가갔습니다. 안에 살던 것은 빠르고 화가 났습니다. | 난로가 좋다고 누가 그랬어?
눈덩이 | 새끼 예티가 눈덩이를 굴렸습니다. 어른보다 큽니다. | 당근 조심해. 새거야.
조용히! | 폐허에서 시끄럽다고 항의하러 왔습니다. | 누가 소리치지? 아무도 안 보이는데.
선원들의 차 | 얼어붙은 배의 선원들도 한 잔 마시고 싶답니다. | 설탕 둘. 마흔 잔.
바람이 멎다 | 언덕 너머에서 커다란 것이 숨을 들이쉽니다. | 그가 온다. 단추를 잠가.
불어서 꺼라! | 어디선가 난로가 타면 서리 아가리는 잠을 못 잡니다. | 후우, 누가 이렇게 덥게 해?
난로는 아직 탑니다. 눈사람들은 안전한 곳에서 손을 흔듭니다. 시끄럽다는 이웃도 있었습니다.
]], RU = [[
Тёплый слух | Кто-то написал снеговикам о вашей печке. Они хотят у неё посидеть. | Маленькое. Тёплое. Можно войти?
Друг за другом | Они идут за спиной йети: там почти не дует. | Я шёл за льдом. Теперь и я заблудился.
Замело | В метели колонна сбилась с пути и лезет отовсюду. | Тут север? Похоже на север.
Сад королевы | Снежная королева собирает всё, что стоит смирно. | Не шевелитесь. Будет красиво.
Кто-то растаял | Он подошёл к огню. Тот, кто жил внутри, быстр и зол. | Кто сказал им, что печки — это хорошо?
Снежок | Малыши скатали снежок. Он больше йети. | Осторожно, морковка новая.
Потише! | Из руин пришли жаловаться на шум. | Кто тут кричит? Никого не вижу.
Чай для команды | Команда вмёрзшего корабля тоже хочет чашечку. | Два сахара. Сорок чашек.
Ветер стих | За холмом кто-то большой набирает воздух. | Он идёт. Застегнитесь.
Задуть её! | Пока где-то горит печка, Морозная пасть не уснёт. | Ууух! Кто тут так натопил?
Печка горит. Снеговики машут издалека, так спокойнее. А кое-кому из соседей было слишком шумно.
]], TR = [[
Sıcak Bir Söylenti | Biri kardan adamlara sobanı yazmış. Yanında oturmak istiyorlar. | Küçük. Sıcak. Girebilir miyiz?
Art Arda | Yetinin ardında yürüyorlar, orada pek esmiyor. | Buzu takip ettim. Ben de kayboldum.
Kar Altında | Tipide kafile yolunu yitirdi, her yandan geliyor. | Kuzey burası mı? Kuzeye benziyor.
Kraliçenin Bahçesi | Kar Kraliçesi kıpırdamayan her şeyi toplar. | Kıpırdama. Çok güzel olacak.
Biri Eridi | Ateşe fazla yaklaştı. İçinde yaşayan hızlı ve kızgın. | Sobanın iyi olduğunu onlara kim söyledi?
Kartopu | Yavrular bir kartopu yuvarladı. Yetiden büyük. | Havuca dikkat. Yeni.
Sessizlik Lütfen! | Harabelerde biri gürültüden yakınıyor. | Kim bağırıyor? Kimseyi göremiyorum.
Tayfaya Çay | Donmuş geminin tayfası da bir bardak istiyor. | İki şeker. Kırk bardak.
Rüzgâr Durdu | Tepenin ardında büyük biri nefes alıyor. | Geliyor. Önünü ilikle.
Üfle Sönsün! | Bir yerde soba yandıkça Ayaz Ağız uyuyamıyor. | Vuuu! Burayı kim böyle ısıttı?
Soba hâlâ yanıyor. Kardan adamlar uzaktan el sallıyor. Bazı komşulara ise fazla gürültülü geldi.
]] })

-- Silent Ruins: the dead hold court over the player, who was too loud.
tale(6, [[
note steel     | dusk    | summons    | Headless Knight | -
silence violet | night   | camp       | Stone Shell     | greatbooks
frost blue     | mist !  | column     | Frost Maw       | frozenhall
ghost violet   | night   | shields    | Headless Knight | exhibits
eye red        | dusk    | eyewitness | Stone Shell     | greathelms
people steel   | night   | jury       | Headless Knight | jury
torch red      | gloom   | scouts     | Phoenix         | chimneys
lantern gold   | mist !  | procession | Stone Shell     | hourglasses
shout teal     | dusk    | sides      | Headless Knight | twoheads
quill gold     | gloom ! | verdict    | Hollow Judge    | greatscales
]], {
EN = [[
The Summons | You were too loud. The dead hold court over you. | You are accused of… where is my sheet?
The Usher | Stone Shell asks for silence. He is very good at it. | …
The First Witness | Frost Maw has heard everything, as far as the North. | It was loud. And it was WARM.
Exhibit A | The ghosts have brought your stove. It isn't even yours. | I have seen it before. With my own… oh.
The Eyewitness | A knight without a head has seen it all. You laugh. That was a mistake. | …!
The Jury | They have sat there for three hundred years. Now they get up. | Raise your right hand. And my head.
Smoke Without Fire | A bird from the volcano saw smoke over your wall. It was his own. | I saw a fire. I AM the fire.
A Break | The court takes a break. The ghosts don't know what to do with it. | …?
The Defence | The knight speaks for you, too. Now he contradicts himself. | Objection! Overruled! Ha!
The Verdict | The Hollow Judge wrote it before the trial. It saves time. | The verdict stands. You sit.
Acquitted, by two skulls to one! You light a match to celebrate, and a volcano sees it.
]], CH = [[
传票 | 你太吵了，亡灵们开庭审你。 | 你被控……我的稿子呢？
法庭差役 | 石壳要求肃静，这他最拿手。 | ……
第一位证人 | 霜吼远在北方也全听见了。 | 很吵，而且很暖！
一号证物 | 幽灵搬来了你的火炉，那根本不是你的。 | 我见过它，亲眼……哦。
目击者 | 没有头的骑士全都看见了。你笑了，这可不该。 | ……！
陪审团 | 他们坐了三百年，现在站起来了。 | 举起右手，还有我的头。
无火之烟 | 火山来的鸟看见你的城墙冒烟，那是他自己的烟。 | 我看见了火，我就是火。
休庭 | 法庭休息，幽灵们不知道该做什么。 | ……？
辩护 | 骑士也替你辩护，结果自相矛盾。 | 反对！反对无效！哈！
判决 | 空心判官开庭前就写好了判决，这样省时间。 | 判决已下，你给我坐下！
两个头骨对一个，无罪！你划了根火柴庆祝，被一座火山看见了。
]], JA = [[
召喚状 | あなたはうるさすぎました。死者たちが裁判を開きます。 | 被告の罪は…私の紙はどこだ？
廷吏 | 石の甲羅が静粛を求めます。大の得意です。 | ……
最初の証人 | 霜の口は北の果てで、すべて聞いていました。 | うるさかった。しかも暖かかった。
証拠品その一 | 幽霊がストーブを運んできました。あなたの物ですらありません。 | 見覚えがある。この目で…あっ。
目撃者 | 首のない騎士がすべて見ていました。笑ったのは失敗でした。 | ……！
陪審員 | 三百年座っていた者たちが、今、立ち上がります。 | 右手を上げて。私の首も。
火のない煙 | 火山の鳥が城壁の煙を見ました。自分の煙でした。 | 火を見た。私が火だ。
休廷 | 裁判は休憩です。幽霊は何をすればいいか分かりません。 | ……？
弁護 | 騎士は弁護も引き受け、自分と言い争っています。 | 異議あり！却下！はは！
判決 | 虚ろな裁判官は先に判決を書きました。早く済むので。 | 判決は下った。お前は座れ。
頭蓋骨二対一で無罪です！祝いにマッチを擦ると、火山がそれを見ていました。
]], KO = [[
소환장 | 당신은 너무 시끄러웠습니다. 죽은 자들이 재판을 엽니다. | 죄목은… 내 종이 어디 갔지?
법정 경위 | 돌껍질이 정숙을 요구합니다. 그의 특기입니다. | …
첫 증인 | 서리 아가리가 북쪽 끝에서 다 들었습니다. | 시끄러웠다. 그리고 더웠다.
증거물 1호 | 유령들이 난로를 가져왔습니다. 당신 것도 아닙니다. | 본 적 있다. 내 두 눈으로… 아.
목격자 | 머리 없는 기사가 다 봤답니다. 웃은 게 실수였습니다. | …!
배심원단 | 삼백 년을 앉아 있었습니다. 이제 일어섭니다. | 오른손을 들어라. 내 머리도.
불 없는 연기 | 화산의 새가 성벽에서 연기를 봤습니다. 자기 연기였습니다. | 불을 봤다. 내가 불이다.
휴정 | 잠시 쉽니다. 유령들은 뭘 해야 할지 모릅니다. | …?
변호 | 기사가 변호도 맡았습니다. 이제 자기와 다툽니다. | 이의 있소! 기각! 하!
판결 | 텅 빈 재판관은 재판 전에 판결을 써 두었습니다. 빠르니까요. | 판결은 섰다. 넌 앉아라.
해골 둘 대 하나로 무죄! 축하하려고 성냥을 켜자 화산이 그것을 봤습니다.
]], RU = [[
Повестка | Вы слишком шумели. Мёртвые судят вас. | Вы обвиняетесь в… где мой листок?
Судебный пристав | Каменный панцирь просит тишины. Он в этом мастер. | …
Первый свидетель | Морозная пасть слышала всё до самого Севера. | Было громко. И ТЕПЛО.
Улика номер один | Призраки принесли вашу печку. Она даже не ваша. | Я её видел. Своими… ой.
Очевидец | Рыцарь без головы видел всё. Вы засмеялись. Зря. | …!
Присяжные | Они сидели триста лет. Теперь встают. | Поднимите правую руку. И мою голову.
Дым без огня | Птица с вулкана видела дым над вашей стеной. Свой собственный. | Я видел огонь. Огонь — это я.
Перерыв | Суд отдыхает. Призраки не знают, как это делается. | …?
Защита | Рыцарь защищает и вас. Теперь он спорит с собой. | Протестую! Отклонено! Ха!
Приговор | Судья написал приговор ещё до суда. Так быстрее. | Приговор вынесен. Садитесь!
Оправданы: два черепа против одного! Вы зажгли спичку на радостях, и её увидел вулкан.
]], TR = [[
Mahkeme Çağrısı | Çok gürültü yaptın. Ölüler seni yargılıyor. | Suçun şu… kâğıdım nerede?
Mübaşir | Taş Kabuk sessizlik istiyor. Bu işte usta. | …
İlk Tanık | Ayaz Ağız her şeyi ta Kuzey'den duymuş. | Gürültülüydü. Üstelik SICAKTI.
Bir Numaralı Kanıt | Hayaletler sobanı getirdi. Senin bile değil. | Onu gördüm. Kendi göz… ah.
Görgü Tanığı | Başsız şövalye her şeyi görmüş. Güldün. Gülmeyecektin. | …!
Jüri | Üç yüz yıldır oturuyorlardı. Şimdi kalkıyorlar. | Sağ elini kaldır. Başımı da.
Ateşsiz Duman | Yanardağdan bir kuş surunda duman görmüş. Kendi dumanıymış. | Ateş gördüm. Ateş BENİM.
Ara | Mahkeme ara verdi. Hayaletler ne yapacağını bilmiyor. | …?
Savunma | Şövalye seni de savunuyor. Şimdi kendiyle tartışıyor. | İtiraz! Reddedildi! Ha!
Karar | Hayalet Yargıç kararı duruşmadan önce yazdı. Zaman kazandırıyor. | Karar verildi. Otur yerine!
İkiye bir kafatasıyla beraat! Kutlamak için bir kibrit çaktın, bir yanardağ da gördü.
]] })

-- Volcano: it turns a thousand years old, and wants the player's tower as a candle.
tale(7, [[
gift red    | dawn    | presents | Lava Serpent | -
bomb gold   | noon    | powder   | Phoenix      | powderkegs
book steel  | grey !  | fines    | Hollow Judge | smallfires
egg gold    | day     | presents | Lava Serpent | nests
burst red   | evening | rockets  | Phoenix      | rockets
stairs red  | dusk    | hopping  | Lava Serpent | lavafloor
list violet | night   | fines    | Reaper       | presents
music gold  | mist !  | powder   | Phoenix      | organrocks
torch teal  | night   | hopping  | Lava Serpent | matches
torch gold  | gloom ! | candles  | Ember Lord   | greatcake
]], {
EN = [[
A Thousand Candles | The volcano turns a thousand. Your tower shall be the candle. | I have felt this day coming. For weeks.
Powder for the Rockets | Imps bring the powder. They smoke on the way. | Light me first. I always come back.
A Fine for Smoke | The judge brings a fine. It burns before he can read it out. | That was the original!
All Brought Eggs | Nobody had asked the others. Now something hatches. | Mine is the warm one.
Too Early! | Somebody has dropped a match into the rockets. | That wasn't me. I am always on fire.
The Floor Is Lava | An old game. Here it isn't one. | You touched it. I saw it.
An Uninvited List | The Reaper reads out names. The volcano isn't on it. | A thousand? Not bad. Next: you.
They Sing | They sing, and the mountain joins in. Better take cover. | Higher! I can sing higher!
The Last Match | Nine hundred candles still aren't lit. | Hold still, tower.
Make a Wish | The Ember Lord comes to light your tower himself. | Everything burns in the end. Many happy returns!
The volcano blows out its candles, all at once. The Grave King reads of it, and orders flowers for you.
]], CH = [[
一千根蜡烛 | 火山一千岁了，你的塔楼要当蜡烛。 | 这一天我几周前就感觉到了。
烟花火药 | 小恶魔搬来火药，边走边抽烟。 | 先点我吧，我总会回来。
冒烟罚单 | 判官送来罚单，还没念完就烧掉了。 | 那可是原件！
都送了蛋 | 谁也没问过别人。现在有东西要孵出来了。 | 热的那个是我送的。
太早了！ | 有人把火柴掉进了烟花堆。 | 不是我，我一直都在烧。
地板是岩浆 | 一个老游戏，在这里可不是游戏。 | 你碰到了，我看见了。
不请自来的名单 | 死神念着名单，上面没有火山。 | 一千岁？不错。下一个是你。
他们唱歌了 | 他们一唱，大山也跟着唱，快躲起来。 | 再高点！我还能唱更高！
最后一根火柴 | 还有九百根蜡烛没点着。 | 塔楼，别动。
许个愿 | 余烬领主亲自来点你的塔楼。 | 万物终将燃尽。生日快乐！
火山一口气吹灭了蜡烛。墓穴之王读到消息，为你订了花。
]], JA = [[
千本のろうそく | 火山が千歳になります。ろうそくは、あなたの塔です。 | 何週間も前から、この日を感じていた。
花火の火薬 | 小悪魔が火薬を運びます。たばこを吸いながら。 | 私から点けて。必ず戻るから。
煙の罰金 | 裁判官が罰金を届けに来ました。読む前に燃えました。 | あれは原本だぞ！
手土産は卵 | 誰も相談しませんでした。何かが孵ります。 | 温かいのが私のだ。
早すぎる！ | 誰かが花火にマッチを落としました。 | 私じゃない。いつも燃えてるけど。
床は溶岩 | 昔からの遊びです。ここでは遊びではありません。 | 今さわった。見たぞ。
招かれざる名簿 | 死神が名前を読み上げます。火山の名はありません。 | 千歳か。悪くない。次はお前だ。
歌が始まる | みなで歌うと、山も歌います。隠れましょう。 | もっと高く！まだ出る！
最後のマッチ | まだ九百本が灯っていません。 | 塔よ、動くな。
願いごとを | 熾火の王が、自ら塔に火をつけに来ます。 | すべては燃え尽きる。お誕生日おめでとう！
火山はろうそくを一息で吹き消しました。墓の王がそれを読み、あなたに花を注文します。
]], KO = [[
촛불 천 개 | 화산이 천 살이 됩니다. 당신의 탑이 초가 될 겁니다. | 몇 주 전부터 오늘을 느꼈다.
폭죽 화약 | 임프들이 화약을 나릅니다. 담배를 피우면서요. | 나부터 켜. 난 늘 돌아와.
연기 벌금 | 재판관이 벌금을 가져왔습니다. 읽기도 전에 탔습니다. | 그건 원본이었다!
모두 알 선물 | 서로 묻지 않았던 겁니다. 이제 뭔가 깨어납니다. | 따뜻한 게 내 거다.
너무 일러! | 누가 폭죽에 성냥을 떨어뜨렸습니다. | 나 아니야. 난 늘 불타긴 해.
바닥은 용암 | 오래된 놀이입니다. 여기선 놀이가 아닙니다. | 닿았어. 내가 봤다.
불청객의 명단 | 사신이 이름을 부릅니다. 화산은 명단에 없습니다. | 천 살? 제법이군. 다음은 너.
노래 시간 | 다들 노래하자 산도 따라 부릅니다. 숨는 게 좋겠습니다. | 더 높게! 더 올라가!
마지막 성냥 | 아직 구백 개가 안 켜졌습니다. | 탑아, 가만히 있어.
소원을 빌어 | 불씨 군주가 직접 탑에 불을 붙이러 옵니다. | 결국 모두 탄다. 생일 축하해!
화산이 촛불을 한 번에 껐습니다. 무덤의 왕이 소식을 읽고 당신에게 꽃을 주문합니다.
]], RU = [[
Тысяча свечей | Вулкану исполняется тысяча. Свечой будет ваша башня. | Чую этот день уже не первую неделю.
Порох для ракет | Бесы несут порох. И курят по дороге. | Зажгите меня. Я всегда возвращаюсь.
Штраф за дым | Судья принёс штраф. Тот сгорел раньше, чем его прочли. | Это был оригинал!
Все принесли по яйцу | Никто никого не спросил. Теперь кто-то вылупится. | Моё — тёплое.
Слишком рано! | Кто-то уронил спичку в ракеты. | Это не я. Я всегда горю.
Пол — это лава | Старая игра. Только здесь это не игра. | Вы наступили. Я видел.
Гость со списком | Жнец читает имена. Вулкана в списке нет. | Тысяча? Неплохо. Дальше — вы.
Они поют | Они поют, и гора подпевает. Лучше спрячьтесь. | Выше! Я могу ещё выше!
Последняя спичка | Девятьсот свечей ещё не горят. | Башня, не шевелись.
Загадай желание | Владыка углей сам пришёл зажечь вашу башню. | Всё сгорит в конце. С днём рождения!
Вулкан задул все свечи разом. Король могил прочёл об этом и заказал вам цветы.
]], TR = [[
Bin Mum | Yanardağ bin yaşına giriyor. Mum, senin kulen olacak. | Bu günü haftalardır hissediyorum.
Fişek Barutu | İblisler barut taşıyor. Yolda da tüttürüyorlar. | Önce beni yak. Ben hep dönerim.
Duman Cezası | Yargıç ceza getirdi. Okuyamadan yandı. | O asıl nüshaydı!
Herkes Yumurta Getirdi | Kimse kimseye sormamış. Şimdi bir şey çıkıyor. | Sıcak olan benimki.
Çok Erken! | Biri fişeklere kibrit düşürdü. | Ben değilim. Ben hep yanarım.
Yer Lav | Eski bir oyun. Burada oyun değil. | Değdin. Gördüm.
Davetsiz Liste | Orakçı isim okuyor. Yanardağ listede yok. | Bin mi? Fena değil. Sıradaki sensin.
Şarkı Söylüyorlar | Onlar söylüyor, dağ da katılıyor. Siper alsan iyi olur. | Daha tiz! Daha da çıkarım!
Son Kibrit | Dokuz yüz mum hâlâ yanmadı. | Kıpırdama, kule.
Bir Dilek Tut | Köz Lordu kuleni kendi eliyle yakmaya geldi. | Sonunda her şey yanar. Mutlu yıllar!
Yanardağ mumlarını tek nefeste üfledi. Mezar Kralı bunu okudu, sana çiçek ısmarladı.
]] })

-- Crypt: the player's own funeral is paid for, and he is late.
tale(8, [[
note violet    | mist    | cortege    | Lich
people steel   | grey    | procession | Reaper
torch red      | dusk    | sides      | Ember Lord
meat gold      | evening | crowd      | Truffle Baron
rune red       | grey !  | wrongstone | Lich
hammer steel   | dusk    | camp       | Reaper
music violet   | night   | shields    | Lich
book gold      | night   | giant      | Reaper
chest violet   | mist !  | ambush     | Lich
crown violet   | gloom ! | fetched    | Grave King
]], {
EN = [[
Our Condolences | Your funeral is today. Everything is paid for. | Death is a door. After you.
The Cortege | They walk slowly and in order. In the middle, a place is free. | You are on my list. Between the bread and the eggs.
Flowers | The Ember Lord has sent lilies. They are burning. | I wrote a card. It burnt, too.
The Funeral Feast | Some come for you. The Baron comes for the sandwiches. | I hardly knew him. Is that ham?
The Wrong Stone | Your name has a mistake in it. They carry the stone back, and are annoyed. | Who spells it with a K?
The Diggers | The hole is too small. They dig, and wake the neighbours. | Sorry. Sorry. Back to sleep.
The Organ | It has only bones for keys. It sounds like it, too. | My own piece. In D dead.
Kind Words | Nobody knows anything nice about you. They make something up. | He was… always there. Sadly.
Who's in There? | They have dropped the coffin. It wasn't empty. | Who was that? We had counted!
You Are Late | Everybody is here but you. The Grave King comes to fetch you. | Rest now. I have paid until five.
In the end he lies down in your grave himself. It is comfortable. Somebody giggles beneath it.
]], CH = [[
节哀顺变 | 今天是你的葬礼，钱都付过了。 | 死亡是一扇门，您先请。
送葬队伍 | 他们走得又慢又整齐，中间空着一个位子。 | 你在我的单子上，在面包和鸡蛋中间。
花圈 | 余烬领主送来了百合，正烧着呢。 | 我写了卡片，也烧了。
丧宴 | 有人为你而来，男爵为三明治而来。 | 我跟他不熟。那是火腿吗？
刻错的碑 | 你的名字刻错了，他们气呼呼地把碑抬回去。 | 谁把名字写成这样？
掘墓人 | 坑太小了，他们一挖，吵醒了邻居。 | 抱歉，抱歉，接着睡。
管风琴 | 琴键全是骨头，听起来也像。 | 我自己写的，死亡小调。
几句好话 | 谁也想不出你的好处，只好现编。 | 他……总是在那里，可惜。
谁在里面敲？ | 他们把棺材摔了，里面原来有人。 | 那是谁？我们数过的！
你迟到了 | 大家都在等，只有你没来。墓穴之王亲自来接。 | 安息吧，钱只付到五点。
最后他自己躺进了你的墓，很舒服。底下有人咯咯笑。
]], JA = [[
お悔やみ | 今日はあなたのお葬式です。支払いは済んでいます。 | 死は扉だ。お先にどうぞ。
葬列 | ゆっくり、順番に歩きます。真ん中が一つ空いています。 | お前もリスト入りだ。パンと卵の間だ。
お花 | 熾火の王が百合を送りました。燃えています。 | カードも書いた。それも燃えた。
お葬式のごちそう | あなたのために来る人も、サンドイッチのために来る男爵も。 | よく知らん人でな。それはハムか？
間違えた墓石 | 名前が間違っています。怒りながら石を運び戻します。 | 誰がこんな綴りにした？
墓掘り | 穴が小さすぎました。掘ると、隣の人が起きました。 | 失礼。失礼。お休みなさい。
オルガン | 鍵盤は骨だけです。音もそんな音です。 | 自作の曲だ。死の短調。
弔辞 | 誰もいい話を知らず、その場で作ります。 | 彼は…いつもいた。残念ながら。
中で叩くのは誰？ | 棺を落としました。空ではありませんでした。 | 今のは誰だ？数えたのに！
遅刻です | みな待っているのに、あなただけ来ません。墓の王が迎えに来ます。 | もう休め。五時まで払ってある。
最後は彼が自分で墓に入りました。寝心地がいいそうです。下で誰かがくすくす笑います。
]], KO = [[
삼가 조의를 | 오늘은 당신의 장례식입니다. 돈은 다 치렀습니다. | 죽음은 문이다. 먼저 가시지.
장례 행렬 | 천천히 차례대로 걷습니다. 가운데 한 자리가 비었습니다. | 넌 내 목록에 있다. 빵과 달걀 사이에.
꽃 | 불씨 군주가 백합을 보냈습니다. 타고 있습니다. | 카드도 썼는데 그것도 탔다.
장례 음식 | 당신을 보러 온 이도, 샌드위치를 보러 온 남작도 있습니다. | 잘 모르는 사이요. 그거 햄이오?
잘못된 비석 | 당신 이름이 틀렸습니다. 투덜대며 비석을 도로 나릅니다. | 누가 이름을 이렇게 썼어?
무덤 파기 | 구덩이가 작습니다. 파다가 이웃을 깨웠습니다. | 미안. 미안. 다시 자.
오르간 | 건반이 뼈뿐입니다. 소리도 그렇습니다. | 내 자작곡이다. 죽음 단조.
좋은 말씀 | 아무도 당신의 좋은 점을 모릅니다. 지어냅니다. | 그는… 늘 있었지. 아쉽게도.
누가 두드리지? | 관을 떨어뜨렸습니다. 비어 있지 않았습니다. | 방금 누구야? 다 세었는데!
당신은 늦었다 | 모두 기다리는데 당신만 안 옵니다. 무덤의 왕이 데리러 옵니다. | 이제 쉬어라. 다섯 시까지 빌렸다.
결국 그가 당신 무덤에 누웠습니다. 편하답니다. 그 밑에서 누가 킥킥 웃습니다.
]], RU = [[
Соболезнуем | Сегодня ваши похороны. Всё оплачено. | Смерть — это дверь. После вас.
Процессия | Идут медленно и по порядку. В середине одно место свободно. | Вы в моём списке. Между хлебом и яйцами.
Цветы | Владыка углей прислал лилии. Они горят. | Я написал открытку. Тоже сгорела.
Поминки | Одни пришли ради вас. Барон — ради бутербродов. | Я его почти не знал. Это ветчина?
Не тот камень | В вашем имени ошибка. Камень несут назад и очень сердятся. | Кто так пишет имена?
Могильщики | Яма мала. Они копают и будят соседей. | Простите. Простите. Спите дальше.
Орган | Вместо клавиш у него кости. Так он и звучит. | Моё сочинение. Соль мёртвый.
Доброе слово | Никто не помнит о вас ничего хорошего. Сочиняют на ходу. | Он… всегда был на месте. Увы.
Кто там стучит? | Гроб уронили. Он был не пуст. | Кто это был? Мы же считали!
Вы опаздываете | Все ждут, а вас нет. Король могил пришёл за вами сам. | Покойтесь. Оплачено до пяти.
В конце он лёг в вашу могилу сам. Удобно. А под ней кто-то хихикает.
]], TR = [[
Başın Sağ Olsun | Bugün senin cenazen. Hepsi ödendi. | Ölüm bir kapıdır. Önden buyur.
Cenaze Alayı | Yavaş ve sırayla yürüyorlar. Ortada bir yer boş. | Listemdesin. Ekmekle yumurtanın arasında.
Çiçekler | Köz Lordu zambak göndermiş. Yanıyorlar. | Kart da yazdım. O da yandı.
Cenaze Yemeği | Kimi senin için gelmiş. Baron sandviçler için. | Pek tanımazdım. O jambon mu?
Yanlış Taş | Adında hata var. Taşı söylene söylene geri taşıyorlar. | Kim yazdı bunu böyle?
Mezarcılar | Çukur küçük. Kazıyorlar, komşular uyanıyor. | Pardon. Pardon. Uyumaya devam.
Org | Tuşları kemikten. Sesi de öyle. | Kendi bestem. Ölü minör.
Güzel Sözler | Kimse senin iyi bir yanını bilmiyor. Uyduruyorlar. | O… hep oradaydı. Ne yazık ki.
İçeride Kim Var? | Tabutu düşürdüler. Boş değilmiş. | O kimdi? Saymıştık!
Geç Kaldın | Herkes bekliyor, bir sen yoksun. Mezar Kralı seni almaya geldi. | Artık dinlen. Beşe kadar ödedim.
Sonunda mezarına kendi yattı. Rahatmış. Altında biri kıkırdıyor.
]] })

-- Glowcap Hollow: a mother of a thousand looks for a home, and the Truffle Baron for his dinner.
tale(9, [[
oakdoor teal   | evening | family    | Glow Shaman
meat red       | dusk    | crowd     | Truffle Baron
sleep violet   | night   | camp      | Grave King
sprout green   | day     | family    | Glow Shaman
stairs gold    | evening | grown     | Truffle Baron
eye teal       | night   | ambush    | Glow Shaman
mail blue      | noon    | scouts    | Bubble Baron
music teal     | night ! | procession| Glow Shaman
trident gold   | mist !  | sides     | Truffle Baron
bag green      | gloom ! | household | Mother Spore
]], {
EN = [[
Who's Giggling? | A mother of a thousand looks for a home. Yours is nice and damp. | The lights say: three rooms and a cellar.
Somebody Sniffs | The Truffle Baron looks for dinner. The little ones run, to you. | I smell dinner. It runs!
Quiet Down There! | The Grave King lies right above them, and can't sleep. | I had only just lain down!
A Room with a View | The children would like to see the wall. From above. | There are only a thousand. They sit close.
They Grow So Fast | Yesterday they were buttons. Today they are brutes, and cross with the Baron. | They were THIS small yesterday!
Hide and Seek | A thousand hide. It is quiet in the hollow, for the first time in years. | Sing, lights. Where are they?
Flower Girls Wanted | A gentleman hands out wedding invitations. The children eat them. | That was handmade paper!
Bedtime | A thousand children don't want to go to bed. | One more song. Then you fight.
The Big Fork | The Baron is back, with a bigger fork, and comes from both sides. | A thousand, and only one sauce!
Moving Day | Mother Spore has packed. Everybody comes at once, with furniture. | Breathe in, little ones. We are home.
You give her the cellar. It is damp, and she loves it. In the post lies an invitation, slightly wet.
]], CH = [[
谁在咯咯笑？ | 一位有一千个孩子的妈妈在找房子，你家潮得正好。 | 灯光说：三间房，带地窖。
有人在嗅 | 松露男爵在找晚餐，小家伙们逃到你这里来。 | 我闻到晚餐了。它会跑！
下面安静点！ | 墓穴之王就躺在上面，睡不着。 | 我才刚躺下！
景观房 | 孩子们想看看城墙，从上面看。 | 才一千个，挤挤就好。
长得真快 | 昨天还是小蘑菇，今天成了壮汉，正生男爵的气。 | 昨天才这么一点大！
捉迷藏 | 一千个都藏好了，山谷里多年来头一次这么安静。 | 光啊，唱吧。他们在哪儿？
招花童 | 一位先生在发婚礼请柬，孩子们把它吃了。 | 那是手工纸！
该睡觉了 | 一千个孩子都不想上床。 | 再唱一首，然后你们去打仗。
大叉子 | 男爵带着更大的叉子回来了，左右夹攻。 | 一千个，酱却只有一份！
搬家日 | 孢子之母收拾好了，全家带着家具一起来。 | 深吸一口气，小家伙们，到家了。
你把地窖给了她，潮湿阴凉，她很喜欢。信箱里有张请柬，有点湿。
]], JA = [[
笑うのは誰？ | 千人の子の母が家を探しています。あなたの家は程よく湿っています。 | 光が言う。三部屋、地下室つき。
誰かが嗅ぐ | トリュフ男爵が夕食を探し、子どもたちはあなたの方へ逃げます。 | 夕食の匂いだ。走ってるぞ！
下は静かに！ | 真上にいる墓の王が眠れません。 | 今、横になったばかりだ！
眺めのいい部屋 | 子どもたちが城壁を見たがります。上からです。 | たった千人。詰めて座るよ。
育つのは早い | 昨日は小さなキノコ、今日は大男。男爵に怒っています。 | 昨日はこんなに小さかったのに！
かくれんぼ | 千人が隠れました。窪地が何年ぶりかに静かです。 | 光よ、歌え。あの子らはどこ？
花係募集 | 紳士が結婚式の招待状を配り、子どもたちが食べました。 | 手すきの紙だったのに！
寝る時間 | 千人の子が寝たがりません。 | もう一曲。それから戦いだよ。
大きなフォーク | 男爵がもっと大きなフォークで、左右から戻って来ました。 | 千人いるのに、ソースは一つ！
引っ越しの日 | 胞子の母は荷造りを終えました。家具ごと、みな一度に来ます。 | 息を吸って、坊やたち。わが家よ。
地下室をあげました。湿っていて、とても気に入ったそうです。郵便に、少し濡れた招待状があります。
]], KO = [[
누가 킥킥대지? | 아이 천 명의 엄마가 집을 찾습니다. 당신 집은 딱 좋게 눅눅합니다. | 빛이 말한다. 방 셋, 지하실 하나.
누가 킁킁대지? | 송로 남작이 저녁거리를 찾고, 꼬마들은 당신에게 달려옵니다. | 저녁 냄새다. 달아난다!
아래층 조용! | 바로 위에 누운 무덤의 왕이 잠을 못 잡니다. | 이제 막 누웠는데!
전망 좋은 방 | 아이들이 성벽을 보고 싶어 합니다. 위에서요. | 겨우 천 명이야. 붙어 앉으면 돼.
금방 큰다 | 어제는 꼬마 버섯, 오늘은 거한. 남작에게 화가 났습니다. | 어제는 요만했는데!
숨바꼭질 | 천 명이 숨었습니다. 골짜기가 몇 년 만에 조용합니다. | 빛아, 노래해. 애들은 어디 있지?
화동 구함 | 한 신사가 청첩장을 나눠 줍니다. 아이들이 먹어 버립니다. | 그건 수제 종이였소!
잘 시간 | 아이 천 명이 자기 싫어합니다. | 한 곡만 더. 그리고 싸우러 가.
큰 포크 | 남작이 더 큰 포크를 들고 양쪽에서 돌아왔습니다. | 천 명인데 소스는 하나라니!
이사하는 날 | 포자의 어머니가 짐을 다 쌌습니다. 가구째 한꺼번에 옵니다. | 숨 들이쉬렴, 얘들아. 집이야.
지하실을 내주었습니다. 눅눅해서 아주 좋아합니다. 우편함에 살짝 젖은 초대장이 있습니다.
]], RU = [[
Кто там хихикает? | Мать тысячи детей ищет дом. У вас приятно сыро. | Огни говорят: три комнаты и погреб.
Чей-то нос | Барон Трюфель ищет ужин. Малыши бегут — к вам. | Чую ужин. Он бежит!
Тише внизу! | Король могил лежит прямо над ними и не может уснуть. | Я только что лёг!
Комната с видом | Дети хотят посмотреть на стену. Сверху. | Их всего тысяча. Они потеснятся.
Как они растут | Вчера — малыши. Сегодня — громилы, и злы на Барона. | Вчера они были ВОТ такие!
Прятки | Тысяча спряталась. В лощине тихо, впервые за годы. | Пойте, огни. Где они?
Нужны цветочницы | Некий господин раздаёт приглашения на свадьбу. Дети их едят. | Это бумага ручной работы!
Пора спать | Тысяча детей не хочет в постель. | Ещё одна песня. А потом в бой.
Большая вилка | Барон вернулся с вилкой побольше, сразу с двух сторон. | Тысяча, а соус один!
Переезд | Мать-грибница собрала вещи. Идут все сразу, с мебелью. | Вдохните, малыши. Мы дома.
Вы отдали ей погреб. Там сыро, и она в восторге. А в почте — приглашение, слегка мокрое.
]], TR = [[
Kim Kıkırdıyor? | Bin çocuklu bir anne ev arıyor. Seninki güzel ve rutubetli. | Işıklar diyor ki: üç oda, bir kiler.
Biri Kokluyor | Trüf Baronu yemek arıyor. Ufaklıklar kaçıyor, sana doğru. | Yemek kokusu alıyorum. Kaçıyor!
Aşağıda Sessizlik! | Tam üstlerinde yatan Mezar Kralı uyuyamıyor. | Daha yeni yatmıştım!
Manzaralı Oda | Çocuklar suru görmek istiyor. Yukarıdan. | Topu topu bin kişi. Sıkışırlar.
Ne Çabuk Büyüdüler | Dün düğme kadardılar. Bugün dev gibiler, Baron'a da kızgınlar. | Daha dün ŞU kadardılar!
Saklambaç | Bin çocuk saklandı. Vadi yıllardır ilk kez sessiz. | Söyleyin ışıklar. Neredeler?
Küçük Nedime Aranıyor | Bir bey düğün davetiyesi dağıtıyor. Çocuklar yiyor. | O el yapımı kâğıttı!
Uyku Vakti | Bin çocuk yatmak istemiyor. | Bir şarkı daha. Sonra savaş.
Büyük Çatal | Baron daha büyük bir çatalla, iki yandan birden döndü. | Bin tane, ama tek sos!
Taşınma Günü | Spor Ana toplandı. Herkes birden geliyor, eşyalarla. | Nefes alın yavrularım. Evdeyiz.
Kileri ona verdin. Rutubetli, bayıldı. Postada bir davetiye var, biraz ıslak.
]] })

-- Slime Springs: the Slime King marries the Acid Queen. Every guest splits in two, until the springs flow over.
tale(10, [[
mail pink     | dawn    | doubling | Bubble Baron
music violet  | noon    | bridal   | Acid Queen
gift gold     | day     | gifts    | Mother Spore
volley green  | evening | rice     | Bubble Baron
boot pink     | grey !  | runaway  | Acid Queen
hammer steel  | noon    | bridal   | Dwarf King
people gold   | dusk    | doubling | Bubble Baron
wave blue     | mist !  | flood    | Acid Queen
shout red     | night   | gifts    | Bubble Baron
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
High Water | The springs overflow, and the party comes along. | I am not crying. I always drip.
Speak Now! | If anybody objects, let him speak. The Baron speaks. | I object! She danced with me first!
I Do | The King wants to say yes on top of your wall. For the view. | Blub! (He says: I do.)
They are married, and there are forty of them now. At the foot of your wall, the flood has laid a stone bare.
]], CH = [[
请柬 | 史莱姆王要娶酸液女王，每位客人都带着另一个自己。 | 小心我的礼服。
第一支舞 | 泡泡们在你的战场上练习婚礼舞。 | 别踩我的裙摆，沾上就化。
贺礼 | 孢子之母带来一千个孩子，却没带蛋糕。 | 小家伙们，向新娘问好。
撒米 | 他们在撒米，其实是酸液。 | 米卖完了，请多包涵。
新娘跑了 | 新娘朝你的城墙跑来，客人全追在后面。 | 让我静一静，一个人！
石头桌子 | 矮人送来放贺礼的桌子，是扔过来的。 | 祖传的，接着！
没人回家 | 本来十位客人，现在八十位，都渴了。 | 名单上是十位，名单是我写的！
涨水 | 泉水漫了出来，宴会也跟着漂来。 | 我没哭，我一直滴水。
有人反对吗？ | 谁有异议，现在就说。男爵开口了。 | 我反对！她先跟我跳的舞！
我愿意 | 史莱姆王想站在你的城墙上说愿意，那里风景好。 | 咕噜！（他说：我愿意。）
他们成亲了，现在一共有四十个。洪水在你的城墙脚下冲出一块石头。
]], JA = [[
ご招待 | スライムの王が酸の女王と結婚します。客はみな二人に増えます。 | 服にはお気をつけて。
最初の踊り | 泡たちが婚礼の踊りを、戦場で練習します。 | 裾に気をつけて。何でも溶けるの。
贈り物 | 胞子の母が千人の子を連れて来ました。ケーキはありません。 | 花嫁さんにご挨拶なさい。
ライスシャワー | お米をまいています。いいえ、酸です。 | 米は売り切れでして。お許しを。
花嫁の逃走 | 花嫁が城壁へ逃げ、客がみな追って来ます。 | 少し待って。一人にして！
石の台 | 贈り物を置く台をドワーフが持って来ました。投げてきます。 | 先祖伝来の品だ。受け取れ！
誰も帰らない | 十人の客が八十人になり、のどが渇いています。 | 名簿では十人。書いたのは私です！
あふれる水 | 泉があふれ、宴も一緒に流れて来ます。 | 泣いてないわ。いつも滴るの。
異議あり！ | 異議のある方は今どうぞ。男爵が口を開きます。 | 異議あり！先に踊ったのは私だ！
誓います | 王は城壁の上で誓いたいそうです。眺めがいいので。 | ぶくっ！（誓います、の意味）
二人は結ばれ、今では四十人です。城壁の足元では、洪水が石を一つ洗い出しました。
]], KO = [[
초대장 | 슬라임 왕이 산성 여왕과 결혼합니다. 손님은 저마다 둘이 됩니다. | 예복 조심해 주시오.
첫 춤 | 거품들이 전장에서 결혼식 춤을 연습합니다. | 치맛자락 조심해. 뭐든 녹거든.
선물 | 포자의 어머니가 아이 천 명을 데려왔습니다. 케이크는 없습니다. | 얘들아, 신부에게 인사하렴.
쌀 뿌리기 | 쌀을 뿌립니다. 실은 산성액입니다. | 쌀이 다 팔렸소. 양해해 주시오.
달아난 신부 | 신부가 성벽으로 달아나고 손님들이 모두 뒤쫓습니다. | 잠깐만. 혼자 있게 해 줘!
돌 식탁 | 드워프가 선물 놓을 식탁을 가져왔습니다. 던집니다. | 집안 가보다. 받아라!
아무도 안 간다 | 손님이 열 명이었는데 이제 여든 명, 다들 목이 마릅니다. | 명단엔 열 명이오. 내가 썼소!
불어난 물 | 샘이 넘치고 잔치도 함께 떠내려옵니다. | 우는 거 아냐. 원래 뚝뚝 흘러.
이의 있소! | 이의가 있으면 지금 말하세요. 남작이 입을 엽니다. | 이의 있소! 나와 먼저 춤췄소!
맹세합니다 | 왕은 성벽 위에서 맹세하고 싶답니다. 전망이 좋아서요. | 부글! (맹세한다는 뜻)
둘은 결혼했고 이제 마흔 명입니다. 성벽 밑에서는 홍수가 돌 하나를 드러냈습니다.
]], RU = [[
Приглашение | Король слизней женится на Кислотной королеве. Каждый гость приходит дважды. | Осторожно, не мните фрак.
Первый танец | Пузыри репетируют свадебный танец прямо на вашем поле. | Не наступите на шлейф. Он всё растворяет.
Подарки | Мать-грибница привела тысячу детей. И ни одного торта. | Поздоровайтесь с невестой, малыши.
Рис молодым | Они бросают рис. Это кислота. | Риса не было. Уж простите.
Невеста сбежала | Она бежит к вашей стене, и все гости за ней. | Дайте мне минутку. ОДНОЙ!
Каменный стол | Гном принёс стол для подарков. Он его бросает. | Фамильная вещь. Ловите!
Никто не уходит | Гостей было десять. Теперь восемьдесят, и всем хочется пить. | В списке десять. Я сам его писал!
Большая вода | Источники вышли из берегов, и праздник плывёт сюда. | Я не плачу. Я всегда капаю.
Кто против? | Кто против, пусть скажет сейчас. Барон говорит. | Я против! Сначала она танцевала со мной!
Согласен | Король хочет сказать «да» на вашей стене. Там вид лучше. | Бульк! (То есть: согласен.)
Они женаты, и теперь их сорок. А у подножия стены вода обнажила один камень.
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
Evet | Kral surunun üstünde evet demek istiyor. Manzarası güzel. | Blup! (Yani: Evet.)
Evlendiler, şimdi kırk kişiler. Surunun dibinde sel bir taşı açığa çıkardı.
]] })

-- Old Quarry: a giant carves his portrait, and wants the lowest stone of the player's wall for its nose.
tale(11, [[
question gold  | dawn    | samples   | Rune Smith
note steel     | noon    | shields   | Dwarf King
heart pink     | day     | honeymoon | Slime King
ore gold       | noon    | crowd     | Rune Smith
broken red     | evening | ear       | Dwarf King
pause teal     | noon    | ambush    | Rune Smith
swirl violet   | dusk    | scouts    | Nightmare
stairs steel   | evening | camp      | Dwarf King
up gold        | dusk !  | giant     | Rune Smith
fist gold      | gloom ! | model     | Quarry Giant
]], {
EN = [[
The Nose Is Missing | A giant carves his portrait. The right stone lies at the bottom of your wall. | Just one stone. You will hardly notice.
Whose Stone? | The Dwarf King says that it was his before it was yours. | This rock has my name on it. Turn it round!
Honeymoon | The Slime King's honeymoon leads past here. All forty of them. | Blub! (He says: What a view!)
Samples | They roll other noses down the hill. None of them fits. | Too long. Too short. Next!
The Ear Falls Off | They quarrel, and an ear falls off. Now he needs two stones. | That wasn't me. That was the wind.
Lunch Break | At noon the hammers rest. The golems don't know what a break is. | My soup! Not on my soup!
Somebody Yawns | It has been a long day. Somebody watches you yawn. | You look tired. Good.
The Scaffold | They have put it up right before your wall. | One coin a day for the view.
The Lever | They have found a lever that is long enough. | All on this end, please. You too.
The Model Moves | The Quarry Giant can't sit still any longer. He comes for it himself. | STONE. NOSE. MINE.
Without a nose he looks better, everybody says. You sit down, only for a moment, and close your eyes.
]], CH = [[
少了鼻子 | 巨人在雕自己的像，合适的石头压在你的城墙最底下。 | 就一块石头，你不会发觉的。
谁的石头？ | 矮人王说，石头归你之前是他的。 | 上面刻着我的名字，翻过来看！
蜜月 | 史莱姆王度蜜月路过这里，一共四十位。 | 咕噜！（他说：风景真好！）
样品 | 他们从山上滚下别的鼻子，没有一个合适。 | 太长。太短。下一个！
耳朵掉了 | 他们一吵，耳朵掉了。现在他要两块石头。 | 不是我，是风。
午休 | 中午锤子都歇了，石魔像却不懂什么叫休息。 | 我的汤！别踩我的汤！
有人打哈欠 | 这一天真长，有人在看你打哈欠。 | 你看起来很累。很好。
脚手架 | 他们把脚手架搭在你的城墙跟前。 | 看风景一天一枚金币。
杠杆 | 他们找到了一根够长的杠杆。 | 都站到这头来，你也来。
模特动了 | 采石巨人坐不住了，他亲自来拿。 | 石头。鼻子。我的。
大家都说，没有鼻子更好看。你坐下来，只想歇一会儿，闭上了眼睛。
]], JA = [[
鼻がない | 巨人が自分の像を彫っています。合う石は、あなたの城壁の一番下です。 | 石一つだけ。気づきもしませんよ。
誰の石？ | ドワーフの王は、元は自分の石だと言います。 | わしの名がある。裏返してみろ！
新婚旅行 | スライムの王の新婚旅行が通ります。四十人全員で。 | ぶくっ！（いい眺め、の意味）
見本 | ほかの鼻を丘から転がします。どれも合いません。 | 長すぎ。短すぎ。次！
耳が取れた | けんかの最中に耳が落ちました。石が二つ要ります。 | わしではない。風だ。
昼休み | 正午に槌は休みます。ゴーレムは休みを知りません。 | スープが！踏むな！
誰かのあくび | 長い一日でした。あくびを誰かが見ています。 | 疲れた顔だ。よろしい。
足場 | あなたの城壁の目の前に組まれました。 | 見物は銅貨一枚だ。
てこ | 十分に長いてこが見つかりました。 | みんなこっちの端へ。あなたも。
モデルが動く | 採石場の巨人はもう座っていられず、自分で取りに来ます。 | 石。鼻。おれの。
鼻がない方が男前だと、みなが言います。あなたはほんの少し座り、目を閉じます。
]], KO = [[
코가 없다 | 거인이 자기 얼굴을 새깁니다. 맞는 돌은 당신 성벽 맨 밑에 있습니다. | 돌 하나만요. 티도 안 나요.
누구 돌이지? | 드워프 왕은 원래 자기 돌이었다고 합니다. | 내 이름이 있다. 뒤집어 봐!
신혼여행 | 슬라임 왕의 신혼여행이 지나갑니다. 마흔 명 모두요. | 부글! (경치 좋다는 뜻)
견본 | 다른 코들을 언덕에서 굴립니다. 맞는 게 없습니다. | 길어. 짧아. 다음!
귀가 떨어졌다 | 다투다가 귀가 떨어졌습니다. 이제 돌이 두 개 필요합니다. | 나 아니다. 바람이다.
점심시간 | 정오엔 망치가 쉽니다. 골렘은 쉬는 게 뭔지 모릅니다. | 내 수프! 밟지 마!
누가 하품한다 | 긴 하루였습니다. 하품하는 당신을 누가 봅니다. | 피곤해 보이네. 좋아.
공사 발판 | 당신 성벽 바로 앞에 세웠습니다. | 구경은 하루 금화 한 닢이다.
지렛대 | 충분히 긴 지렛대를 찾았습니다. | 다들 이쪽 끝으로. 당신도요.
모델이 움직인다 | 채석장 거인이 더는 못 앉아 있고 직접 가지러 옵니다. | 돌. 코. 내 거.
코 없는 게 낫다고 모두 말합니다. 당신은 잠깐만 앉아서 눈을 감습니다.
]], RU = [[
Не хватает носа | Великан высекает свой портрет. Нужный камень — в самом низу вашей стены. | Всего один камень. Вы не заметите.
Чей это камень? | Король гномов говорит, что раньше камень был его. | На нём моё имя. Переверните!
Медовый месяц | Свадебное путешествие Короля слизней проходит мимо. Их сорок. | Бульк! (То есть: какой вид!)
Образцы | С холма катят другие носы. Ни один не подходит. | Длинный. Короткий. Следующий!
Ухо отвалилось | Они спорили, и ухо отвалилось. Теперь нужны два камня. | Это не я. Это ветер.
Обед | В полдень молоты отдыхают. Големы не знают, что такое обед. | Мой суп! Только не в суп!
Кто-то зевает | День был долгим. Кто-то смотрит, как вы зеваете. | У вас усталый вид. Хорошо.
Строительные леса | Их поставили прямо перед вашей стеной. | За вид — монета в день.
Рычаг | Они нашли рычаг нужной длины. | Все на этот край. И вы тоже.
Модель зашевелилась | Великан из карьера больше не может сидеть. Он идёт за камнем сам. | КАМЕНЬ. НОС. МОЙ.
Без носа ему лучше, говорят все. Вы садитесь, только на минутку, и закрываете глаза.
]], TR = [[
Burun Eksik | Bir dev kendi heykelini yontuyor. Uygun taş surunun en dibinde. | Tek bir taş. Fark etmezsin bile.
Kimin Taşı? | Cüce Kral taşın önceden kendisinin olduğunu söylüyor. | Üstünde adım var. Çevir de bak!
Balayı | Balçık Kralı'nın balayı buradan geçiyor. Kırkı birden. | Blup! (Yani: Ne manzara!)
Örnekler | Tepeden başka burunlar yuvarlıyorlar. Hiçbiri uymuyor. | Uzun. Kısa. Sıradaki!
Kulak Düştü | Kavga ederken bir kulak düştü. Şimdi iki taş gerek. | Ben değildim. Rüzgârdı.
Öğle Molası | Öğlen çekiçler dinlenir. Golemler mola nedir bilmez. | Çorbam! Çorbama basma!
Biri Esniyor | Uzun bir gündü. Biri senin esnemeni izliyor. | Yorgun görünüyorsun. Güzel.
İskele | Tam surunun önüne kurdular. | Manzara günde bir altın.
Kaldıraç | Yeterince uzun bir kaldıraç buldular. | Herkes bu uca. Sen de.
Model Kıpırdadı | Taş Ocağı Devi artık oturamıyor. Taşı almaya kendi geliyor. | TAŞ. BURUN. BENİM.
Burunsuz daha yakışıklı, diyor herkes. Bir anlığına oturup gözlerini kapatıyorsun.
]] })

-- Moonlit Gorge: the player has fallen asleep on guard, and wakes up ten times, only the last time for real.
tale(12, [[
sleep violet   | dusk    | nodding   | Nightmare
spider violet  | dawn    | crowd     | Spider Queen
fist steel     | noon    | giant     | Quarry Giant
people pink    | noon    | statues   | Shadow Dancer
refresh violet | dawn !  | mirror    | Nightmare
down blue      | dark    | lost      | Spider Queen
question gold  | noon    | procession| Ringmaster
fast red       | night ! | sides     | Nightmare
shout blue     | dusk    | ambush    | Spider Queen
bat violet     | night ! | awake     | Night Wing
]], {
EN = [[
Only for a Moment | You sit on guard, and close your eyes. | You are asleep. You only think you fight.
Good Morning! | You wake up. Why does the moon have eight legs? | I made the bed. It sticks a little.
Good Morning Again! | You wake up. The Quarry Giant has found a nose. It is yours. | NOSE. FITS.
Without Trousers | You stand on the wall, and everybody looks. | Nice knees.
You Know This | You wake up. All is as before, only the other way round. | Again? You liked it so much.
You Fall | You fall, for quite a while. The bats fall with you. | I have spread a net. Guess why.
The Exam | You haven't studied at all, and it begins now. | First question: Where is the lion?
You Run | You run and run, and the gorge runs with you. | Faster! No, the other leg!
Almost Awake | Somebody calls your name. She has eight legs. | Five more minutes. Stay.
Really Awake | This time you are awake. The bat is real, and it is large. | I could hear you snoring for miles.
Good morning, really! On your pillow lies an invitation to a ball.
]], CH = [[
就眯一会儿 | 你坐着放哨，闭上了眼睛。 | 你在做梦，你只是以为自己在战斗。
早上好！ | 你醒了。月亮怎么有八条腿？ | 床铺好了，有点黏。
又是早上好！ | 你醒了。采石巨人找到了鼻子，是你的。 | 鼻子。合适。
没穿裤子 | 你站在城墙上，大家都看着你。 | 膝盖真好看。
似曾相识 | 你醒了。一切照旧，只是左右反了。 | 再来一遍？你那么喜欢。
你在下坠 | 你掉了好一会儿，蝙蝠也跟着掉。 | 我张好了网，猜猜为什么。
考试 | 你完全没准备，考试这就开始。 | 第一题：狮子在哪儿？
你在跑 | 你跑啊跑，峡谷也跟着跑。 | 再快点！不对，另一条腿！
快醒了 | 有人叫你的名字，她有八条腿。 | 再睡五分钟，别走。
真的醒了 | 这回你真醒了。蝙蝠是真的，而且很大。 | 老远就听见你打呼噜。
早上好，这次是真的！枕头上放着一张舞会请柬。
]], JA = [[
ほんの少しだけ | 見張りに座り、目を閉じます。 | 眠っているのだ。戦うのは夢だ。
おはよう！ | 目が覚めました。なぜ月に足が八本？ | ベッドは整えたわ。少しくっつくの。
またおはよう！ | 目が覚めました。採石場の巨人が鼻を見つけました。あなたのです。 | 鼻。ぴったり。
ズボンがない | 城壁の上のあなたを、みなが見ています。 | すてきなひざだね。
見たことがある | 目が覚めました。前と同じです。左右が逆なだけ。 | もう一度？お気に入りだろう。
落ちる | ずいぶん長く落ちています。コウモリも一緒です。 | 網を張ったわ。なぜでしょう。
試験 | 何も勉強していないのに、今始まります。 | 第一問。ライオンはどこ？
走る | 走っても走っても、谷がついて来ます。 | もっと速く！違う、反対の足！
もう少しで | 誰かが名前を呼びます。足が八本あります。 | あと五分。ここにいて。
本当に起きた | 今度は本当です。コウモリも本物で、大きいです。 | いびきが遠くまで聞こえたぞ。
今度こそ、おはよう！枕の上に、舞踏会の招待状があります。
]], KO = [[
아주 잠깐만 | 보초를 서다 앉아서 눈을 감습니다. | 넌 자고 있다. 싸운다고 여길 뿐.
좋은 아침! | 깨어났습니다. 왜 달에 다리가 여덟 개죠? | 침대 정리했어. 좀 끈적해.
또 좋은 아침! | 깨어났습니다. 채석장 거인이 코를 찾았습니다. 당신 코입니다. | 코. 딱 맞다.
바지가 없다 | 성벽 위에 섰는데 모두가 봅니다. | 무릎이 예쁘네.
본 적 있다 | 깨어났습니다. 전과 같은데 좌우만 바뀌었습니다. | 한 번 더? 좋아했잖아.
떨어진다 | 꽤 오래 떨어집니다. 박쥐들도 함께요. | 그물을 쳐 놨어. 왜일까?
시험 | 공부를 하나도 안 했는데 지금 시작합니다. | 1번 문제: 사자는 어디 있나?
달린다 | 달리고 달려도 골짜기가 따라옵니다. | 더 빨리! 아니, 다른 다리!
거의 깼다 | 누가 이름을 부릅니다. 다리가 여덟입니다. | 오 분만 더. 가지 마.
정말 깼다 | 이번엔 진짜입니다. 박쥐도 진짜고, 큽니다. | 코 고는 소리가 멀리서도 들렸다.
정말로 좋은 아침! 베개 위에 무도회 초대장이 있습니다.
]], RU = [[
Только на минутку | Вы сидите на посту и закрываете глаза. | Вы спите. Бой вам только снится.
Доброе утро! | Вы проснулись. Почему у луны восемь ног? | Постель готова. Чуть липкая.
Опять доброе утро! | Вы проснулись. Великан из карьера нашёл нос. Ваш. | НОС. ПОДХОДИТ.
Без штанов | Вы стоите на стене, и все смотрят. | Милые коленки.
Это уже было | Вы проснулись. Всё как раньше, только наоборот. | Ещё раз? Вам так понравилось.
Вы падаете | Вы падаете довольно долго. Летучие мыши тоже. | Я натянула сеть. Угадайте зачем.
Экзамен | Вы ничего не учили, а он уже начался. | Первый вопрос: где лев?
Вы бежите | Вы бежите и бежите, и ущелье бежит за вами. | Быстрее! Нет, другой ногой!
Почти проснулись | Кто-то зовёт вас по имени. У неё восемь ног. | Ещё пять минут. Останьтесь.
Проснулись | Теперь наяву. Летучая мышь настоящая, и она большая. | Ваш храп слышно за версту.
Доброе утро, теперь правда! На подушке лежит приглашение на бал.
]], TR = [[
Bir Anlığına | Nöbette oturup gözlerini kapatıyorsun. | Uyuyorsun. Dövüştüğünü sanıyorsun.
Günaydın! | Uyandın. Ayın neden sekiz bacağı var? | Yatağı topladım. Biraz yapışıyor.
Yine Günaydın! | Uyandın. Taş Ocağı Devi bir burun bulmuş. Seninki. | BURUN. UYDU.
Pantolonsuz | Surun üstündesin, herkes bakıyor. | Dizlerin güzelmiş.
Bunu Biliyorsun | Uyandın. Her şey aynı, yalnız ters taraftan. | Bir daha mı? Çok sevmiştin.
Düşüyorsun | Epeydir düşüyorsun. Yarasalar da seninle. | Ağ gerdim. Bil bakalım neden.
Sınav | Hiç çalışmadın, şimdi başlıyor. | Soru bir: Aslan nerede?
Koşuyorsun | Koşuyorsun, koşuyorsun, vadi de koşuyor. | Daha hızlı! Hayır, öbür bacak!
Az Kaldı | Biri adını söylüyor. Sekiz bacağı var. | Beş dakika daha. Kal.
Gerçekten Uyandın | Bu kez uyanıksın. Yarasa gerçek, üstelik büyük. | Horultunu ta uzaklardan duydum.
Bu kez gerçekten günaydın! Yastığında bir balo davetiyesi var.
]] })

-- Masquerade Garden: the Imp Duke's ball. At midnight the masks fall, and the player knows all guests.
tale(13, [[
mail pink      | evening | dance     | Ringmaster
music pink     | evening | crowd     | Shadow Dancer
bat violet     | dusk    | sides     | Night Wing
cup gold       | dusk    | procession| Ringmaster
clock red      | night ! | midnight  | Shadow Dancer
drum red       | night   | camp      | Ringmaster
boot green     | night   | scouts    | Lizard Marshal
dagger steel   | night   | shields   | Ringmaster
heart violet   | dusk    | dance     | Shadow Dancer
key gold       | gloom ! | bow       | Imp Duke
]], {
EN = [[
By Invitation Only | The Imp Duke gives a ball before your gate. His Ringmaster opens it. | Ladies, gentlemen, and lunch!
May I? | They dance two by two, and each time a little closer. | Catch the right one.
Too Loud | Night Wing sleeps by day. The band practises by day. | I have ears, you know. Look at them!
The Buffet | It is announced in the right order. You come after the cheese. | Who ordered the wall?
Midnight | The masks fall. You know every one of them. | Surprise!
The Band Plays On | The bandmaster has camped under your window. | Louder! He can still hear himself.
Wet Shoes | A guest has come straight from the fen. He leaves his shoes outside. | Where does one leave a shield?
A Volunteer, Please! | The Ringmaster throws knives. He has chosen you. | Don't move. Or do, it is all the same.
The Last Waltz | Whoever still stands has to dance. | You lead. No, I do.
The Duke Bows | He asks for the key to your town. Only for tonight. | Do you have an invitation? To YOUR town?
The ball is over. One guest has left wet footprints, and a crown of reeds.
]], CH = [[
凭柬入场 | 小恶魔公爵在你的城门前开舞会，由马戏团长开场。 | 女士们，先生们，还有午餐！
能请您跳舞吗？ | 他们成双起舞，每次都靠近一点。 | 猜猜哪个是我。
太吵了 | 夜翼白天睡觉，乐队白天排练。 | 我可是有耳朵的，你看！
自助餐 | 菜按顺序上，你排在奶酪后面。 | 城墙是谁点的？
午夜 | 面具落下，每一张脸你都认得。 | 惊喜吧！
音乐不停 | 乐队指挥把营地扎在你的窗前。 | 再响点！他还听得见自己说话。
湿鞋子 | 有位客人直接从沼泽来，鞋子留在了门外。 | 盾牌该放哪儿？
请一位志愿者！ | 马戏团长要扔飞刀，他选中了你。 | 别动。动也行，都一样。
最后一曲 | 还站着的都得跳。 | 你带舞步。不，我来。
公爵鞠躬 | 他想借你的城门钥匙，就今晚。 | 进自己的城？有请柬吗？
舞会散了。有位客人留下了湿脚印，还有一顶芦苇王冠。
]], JA = [[
招待客のみ | 小悪魔公爵が城門の前で舞踏会を開きます。開会の挨拶は団長です。 | 紳士淑女、そして昼食の皆様！
踊りませんか | 二人ずつ踊り、そのたびに少し近づきます。 | 本物を捕まえてごらん。
うるさすぎる | 夜の翼は昼に眠り、楽団は昼に練習します。 | 耳があるのだ。見ろ、この耳を！
立食 | 料理は順番どおりです。あなたはチーズの次です。 | 城壁を頼んだのはどなた？
真夜中 | 仮面が落ちます。どの顔も知っています。 | びっくりした？
音楽は続く | 楽団が窓の前に陣を張りました。 | もっと大きく！まだ声が聞こえる。
濡れた靴 | 沼から直接来た客が、靴を外に置きました。 | 盾はどこに預ける？
どなたか舞台へ！ | 団長がナイフを投げます。選ばれたのはあなたです。 | 動くな。動いても同じだがね。
最後のワルツ | まだ立っている人は踊らなければなりません。 | あなたがリード。いえ、私。
公爵のお辞儀 | 町の鍵を貸してほしいそうです。今夜だけ。 | 招待状は？ご自分の町への？
舞踏会は終わりました。客の一人が、濡れた足跡と葦の冠を残しました。
]], KO = [[
초대받은 분만 | 임프 공작이 성문 앞에서 무도회를 엽니다. 시작은 단장이 알립니다. | 신사 숙녀, 그리고 점심 여러분!
춤추실까요? | 둘씩 춤추며 매번 조금씩 다가옵니다. | 진짜를 잡아 봐.
너무 시끄러워 | 밤의 날개는 낮에 자고, 악단은 낮에 연습합니다. | 나도 귀가 있다. 이 귀를 봐!
뷔페 | 순서대로 나옵니다. 당신은 치즈 다음입니다. | 성벽은 누가 시키셨죠?
자정 | 가면이 떨어집니다. 다 아는 얼굴입니다. | 놀랐지?
음악은 계속된다 | 악단이 당신 창 앞에 진을 쳤습니다. | 더 크게! 아직 제 목소리가 들린대.
젖은 신발 | 늪에서 바로 온 손님이 신발을 밖에 벗었습니다. | 방패는 어디 맡기지?
지원자 한 분! | 단장이 칼을 던집니다. 당신이 뽑혔습니다. | 움직이지 마. 움직여도 똑같아.
마지막 왈츠 | 아직 서 있는 사람은 춤춰야 합니다. | 네가 이끌어. 아니, 내가.
공작의 인사 | 마을 열쇠를 빌려 달랍니다. 오늘 밤만요. | 초대장 있나? 자네 마을에?
무도회가 끝났습니다. 한 손님이 젖은 발자국과 갈대 왕관을 남겼습니다.
]], RU = [[
Вход по приглашениям | Герцог бесов даёт бал перед вашими воротами. Открывает его директор цирка. | Дамы, господа и обед!
Разрешите? | Танцуют парами, и с каждым разом чуть ближе. | Поймайте настоящую.
Слишком громко | Ночное крыло спит днём. Оркестр днём репетирует. | У меня есть уши. Вот такие!
Фуршет | Всё подают по порядку. Вы идёте после сыра. | Кто заказывал стену?
Полночь | Маски падают. Вы знаете каждого. | Сюрприз!
Оркестр играет | Капельмейстер разбил лагерь под вашим окном. | Громче! Он ещё слышит сам себя.
Мокрые туфли | Гость пришёл прямо с болота. Туфли он оставил снаружи. | Куда тут сдают щит?
Нужен доброволец! | Директор цирка метает ножи. Он выбрал вас. | Не двигайтесь. Или двигайтесь, всё равно.
Последний вальс | Кто ещё стоит, тот танцует. | Ведёте вы. Нет, я.
Герцог кланяется | Он просит ключ от города. Только на вечер. | У вас есть приглашение? В ВАШ город?
Бал окончен. Один гость оставил мокрые следы и корону из тростника.
]], TR = [[
Yalnız Davetliler | İblis Dükü kapının önünde balo veriyor. Açılışı sirk müdürü yapıyor. | Bayanlar, baylar ve öğle yemeği!
Dans Eder misiniz? | İkişer ikişer dans ediyorlar, her seferinde biraz daha yakında. | Doğru olanı yakala.
Çok Gürültülü | Gece Kanadı gündüz uyur. Orkestra gündüz çalışır. | Kulaklarım var benim. Şunlara bak!
Açık Büfe | Her şey sırayla geliyor. Sen peynirden sonrasın. | Suru kim ısmarladı?
Gece Yarısı | Maskeler düşüyor. Hepsini tanıyorsun. | Sürpriz!
Orkestra Susmuyor | Şef tam pencerenin önüne kamp kurdu. | Açın sesi! Hâlâ kendini duyuyor.
Islak Ayakkabılar | Bir konuk doğruca bataklıktan gelmiş. Ayakkabıları dışarıda. | Kalkan nereye bırakılıyor?
Bir Gönüllü Lütfen! | Sirk Müdürü bıçak atıyor. Seni seçti. | Kıpırdama. Kıpırdasan da bir.
Son Vals | Ayakta kalan dans etmek zorunda. | Sen yönet. Yok, ben.
Dük Eğiliyor | Kentinin anahtarını istiyor. Yalnız bu gecelik. | Davetiyen var mı? KENDİ kentine?
Balo bitti. Bir konuk ıslak ayak izleri bıraktı, bir de sazdan taç.
]] })

-- Black Fen: the Bog Emperor sinks with his throne and wants dry land. His marshal wants to be emperor himself.
tale(14, [[
down green     | grey    | tails     | Swamp Elder
horn green     | noon    | column    | Lizard Marshal
crown pink     | evening | dance     | Imp Duke
potion violet  | dusk    | procession| Swamp Elder
swords red     | grey !  | mutiny    | Lizard Marshal
two green      | day     | sides     | Swamp Elder
lantern gold   | night   | scouts    | Candle King
ticket teal    | dusk    | shields   | Swamp Elder
silence green  | mist !  | camp      | Lizard Marshal
crown green    | gloom ! | throne    | Bog Emperor
]], {
EN = [[
The Throne Sinks | The Bog Emperor sinks, an inch a day. Your wall is nice and dry. | He won't get off. We have asked.
Attention! | The Marshal has two hundred soldiers. Some still have tails. | Shields up. Tongues in!
The Crown Comes Back | The Duke was to return it. Now he doesn't want to any more. | It suits me better. Look!
Witch Soup | It makes you strong, wet and green, always in that order. | Wake up, little angry ones.
Mutiny! | The Marshal has had enough. From today on he is the Emperor. | Kneel! Or… what comes next?
Two Emperors | Each has half of the army. Both halves want your wall. | I have counted them. That is one too many.
A Light on the Water | The Candle King looks for a lady, and has taken the wrong turning. | I have all night. Where am I?
The Election | Frogs vote for the one, toads for the other. Both throw their votes at you. | One frog, one vote. Plop.
Up to the Chin | The Emperor now gives his orders through a reed. | I can't hear him. What a pity.
Dry Feet | The Emperor comes to stay. He has brought the throne. | Kneel. Or sink. I have tried both.
You give him a boat, and he rules it wisely. At night, two lights write to each other across the water.
]], CH = [[
王座下沉 | 沼泽皇帝每天下沉一寸，你的城墙干爽得很。 | 他不肯下来，我们问过了。
立正！ | 元帅有两百名士兵，有几个还长着尾巴。 | 举盾，收舌头！
王冠回来了 | 公爵本该归还它，现在他不想还了。 | 我戴更好看，你瞧！
女巫汤 | 喝了先变强，再变湿，最后变绿，顺序不变。 | 醒来吧，愤怒的小家伙们。
兵变！ | 元帅受够了，从今天起他就是皇帝。 | 跪下！要么……后面怎么说？
两个皇帝 | 军队一人一半，两半都想要你的城墙。 | 我数过了，多了一个。
水上的光 | 蜡烛王在找一位夫人，拐错了弯。 | 夜还长着呢。这是哪儿？
选举 | 青蛙选这个，蟾蜍选那个，选票全朝你扔来。 | 一蛙一票。扑通。
淹到下巴 | 皇帝现在用芦苇管发号施令。 | 我听不见他，真可惜。
干爽的脚 | 皇帝要来长住，王座都带来了。 | 跪下，要么沉下去。我都试过。
你送他一条船，他治理得很英明。夜里，两盏灯隔着水互相写信。
]], JA = [[
沈む玉座 | 沼の皇帝は一日に指一本分沈みます。あなたの城壁は乾いています。 | 降りてくださらんのだ。頼んだのに。
気をつけ！ | 元帥には兵が二百。まだ尾のある者もいます。 | 盾を上げ、舌をしまえ！
戻った冠 | 公爵は返すはずでした。もう返したくありません。 | 私の方が似合う。ほら！
魔女のスープ | 強くなり、濡れて、緑になります。いつもこの順です。 | 起きなさい、怒りんぼたち。
反乱！ | 元帥はもううんざりです。今日から彼が皇帝です。 | ひざまずけ！さもなくば…何だっけ？
二人の皇帝 | 軍は半分ずつ。どちらも城壁が欲しいのです。 | 数えてみた。一人多い。
水の上の灯り | 蝋燭の王が貴婦人を探して、道を間違えました。 | 夜は長い。ここはどこだ？
選挙 | 蛙はこちら、ひき蛙はあちら。票はあなたに投げられます。 | 一匹一票。ぽちゃん。
あごまで | 皇帝は今、葦の管で命令を出します。 | 聞こえませんなあ。残念だ。
乾いた足 | 皇帝が住みに来ます。玉座ごとです。 | ひざまずけ。または沈め。両方試した。
舟をあげると、立派に治めました。夜になると、二つの灯りが水ごしに手紙を交わします。
]], KO = [[
가라앉는 옥좌 | 늪의 황제는 하루 한 치씩 가라앉습니다. 당신 성벽은 뽀송합니다. | 안 내려오신다. 여쭤봤다.
차렷! | 장군에겐 병사가 이백. 몇은 아직 꼬리가 있습니다. | 방패 들고, 혀 넣어!
돌아온 왕관 | 공작이 돌려주기로 했는데 이제 싫답니다. | 내게 더 어울려. 봐!
마녀 수프 | 먹으면 세지고, 젖고, 초록이 됩니다. 늘 이 순서로요. | 일어나라, 성난 꼬마들아.
반란! | 장군은 참을 만큼 참았습니다. 오늘부터 그가 황제입니다. | 꿇어라! 아니면… 뭐였더라?
두 황제 | 군대를 반씩 나눴습니다. 두 쪽 다 성벽을 원합니다. | 세어 봤다. 하나가 많다.
물 위의 불빛 | 촛불 왕이 어느 부인을 찾다가 길을 잘못 들었습니다. | 밤은 길다. 여기가 어디지?
선거 | 개구리는 이쪽, 두꺼비는 저쪽. 표는 당신에게 던집니다. | 한 마리 한 표. 퐁당.
턱까지 | 황제는 이제 갈대 대롱으로 명령합니다. | 안 들리는군. 아쉬워라.
마른 발 | 황제가 눌러살러 옵니다. 옥좌도 들고 왔습니다. | 꿇거나 가라앉아라. 난 다 해 봤다.
배를 한 척 주자 슬기롭게 다스립니다. 밤이면 두 불빛이 물 건너로 편지를 씁니다.
]], RU = [[
Трон тонет | Болотный император тонет по дюйму в день. А ваша стена сухая. | Он не слезает. Мы просили.
Смирно! | У Маршала двести солдат. Кое-кто ещё с хвостом. | Щиты вверх. Языки внутрь!
Корона вернулась | Герцог должен был её отдать. Теперь не хочет. | Мне она идёт больше. Смотрите!
Ведьмин суп | От него становишься сильным, мокрым и зелёным. В этом порядке. | Просыпайтесь, злые малыши.
Мятеж! | Маршалу надоело. С сегодняшнего дня император — он. | На колени! Или… как там дальше?
Два императора | У каждого полвойска. Обе половины хотят вашу стену. | Я пересчитал. Один лишний.
Огонёк на воде | Король свечей ищет одну даму и свернул не туда. | У меня вся ночь. Где я?
Выборы | Лягушки за одного, жабы за другого. Голоса бросают в вас. | Одна лягушка — один голос. Плюх.
По подбородок | Император теперь приказывает через тростинку. | Не слышу его. Какая жалость.
Сухие ноги | Император пришёл насовсем. И трон принёс. | На колени. Или тони. Я пробовал и то и другое.
Вы дали ему лодку, и он мудро ею правит. А по ночам два огонька пишут друг другу через воду.
]], TR = [[
Taht Batıyor | Bataklık İmparatoru günde bir parmak batıyor. Surun ise kupkuru. | İnmiyor. Rica ettik.
Hazır Ol! | Mareşalin iki yüz askeri var. Kiminin hâlâ kuyruğu var. | Kalkanlar yukarı. Diller içeri!
Taç Geri Geldi | Dük onu geri verecekti. Artık istemiyor. | Bana daha çok yakışıyor. Bak!
Cadı Çorbası | Önce güçlü, sonra ıslak, sonra yeşil yapar. Hep bu sırayla. | Uyanın, öfkeli ufaklıklar.
İsyan! | Mareşalin canına yetti. Artık imparator o. | Diz çök! Ya da… devamı neydi?
İki İmparator | Ordu yarı yarıya. İki yarı da surunu istiyor. | Saydım. Bir tane fazla.
Suda Bir Işık | Mum Kralı bir hanımı arıyor, yanlış yere sapmış. | Gece daha uzun. Neredeyim?
Seçim | Kurbağalar birine, kara kurbağalar ötekine. Oyları sana atıyorlar. | Bir kurbağa, bir oy. Cup.
Çenesine Kadar | İmparator artık bir kamıştan emir veriyor. | Onu duyamıyorum. Ne yazık.
Kuru Ayaklar | İmparator yerleşmeye geldi. Tahtını da getirdi. | Diz çök ya da bat. İkisini de denedim.
Ona bir kayık verdin, bilgece yönetiyor. Geceleri iki ışık suyun üstünden mektuplaşıyor.
]] })

-- Lantern Glade: the Lady of Moths loves the Candle King, and wants all other lights out.
tale(15, [[
mail gold      | dusk    | letters   | Candle King
eye violet     | dusk    | vigil     | Moon Unicorn
wave green     | evening | boating   | Bog Emperor
mail teal      | dusk    | letters   | Candle King
down gold      | mist !  | burning   | Moon Unicorn
butterfly pink | dusk    | sewing    | Candle King
cannon steel   | evening | vigil     | Great Cannon
note gold      | dusk    | boating   | Moon Unicorn
hat violet     | mist !  | rehearsal | Candle King
torch violet   | mist !  | lamps     | Lady of Moths
]], {
EN = [[
Love Letters | The Lady of Moths loves the Candle King. That can't end well. | Does she ever speak of me?
Only One Light | She wants to see no one but him. So all other lights have to go out. | Hush. She is thinking of him.
A Boat Trip | The Emperor lends them his boat. It leaks, and he wants it back. | Row. Or sink. It is romantic.
By Firefly Post | Fireflies carry the letters. Some read them aloud on the way. | That was private!
He Burns Lower | The Candle King is getting shorter. The moths hurry. | Hush. Not a word about his size.
New Wings | They have all been sewing for the great evening. Out they come. | I am not small. I am concentrated.
A Salute | Something in the forge has heard of love, and fires a salute. | (something sniffs inside)
His Answer | “Dear Lady, please keep your distance. Yours, burning.” | Hush. She reads it again.
The Rehearsal | They practise how to sit together. So far, everybody has caught fire. | An arm's length! Whose arm?
Put Out Your Lamps | She comes herself, for the last lights. They are yours. | Put out your lamps. He is shy.
They sit side by side, at arm's length. It is so quiet that you can hear something tick.
]], CH = [[
情书 | 飞蛾夫人爱上了蜡烛王，这可不会有好结果。 | 她提起过我吗？
只要一盏灯 | 她只想看见他一个，所以别的灯都得灭。 | 嘘，她在想他。
划船 | 皇帝把船借给他们，船漏水，他还要讨回去。 | 划船，要么沉下去，多浪漫。
萤火虫邮局 | 萤火虫送信，有的一路大声念出来。 | 那是私人信件！
他越烧越矮 | 蜡烛王越来越矮，飞蛾们急了。 | 嘘，别提他的个子。
新翅膀 | 为了盛大的夜晚，大家缝好新翅膀，飞出来了。 | 我不是矮，我是浓缩。
礼炮 | 锻炉里有东西听说了爱情，放了一响礼炮。 | （里面有抽鼻子的声音）
他的回信 | “亲爱的夫人，请保持距离。燃烧着的我敬上。” | 嘘，她又读了一遍。
彩排 | 他们练习怎么坐在一起，到现在每个人都着过火。 | 一臂之遥！谁的手臂？
熄灭你的灯 | 她亲自来灭最后几盏灯，就是你的。 | 熄灭你们的灯，他害羞。
他们并肩坐着，隔着一臂远。四周静得能听见滴答声。
]], JA = [[
恋文 | 蛾の貴婦人は蝋燭の王に恋をしました。うまくいくはずがありません。 | 彼女は私の話をするかね？
灯りは一つ | 彼だけを見ていたいので、ほかの灯りは全部消します。 | しっ。彼を想っているの。
舟遊び | 皇帝が舟を貸しました。水が漏るうえ、返せと言います。 | 漕げ。さもなくば沈め。風流だ。
蛍の郵便 | 蛍が手紙を運びます。途中で読み上げる者もいます。 | それは私信だぞ！
縮んでいく | 蝋燭の王が短くなり、蛾たちが急ぎます。 | しっ。背丈の話はだめ。
新しい羽 | 大切な夜のために、みな縫っていました。さあ、お披露目です。 | 小さいのではない。濃いのだ。
祝砲 | 鍛冶場の何かが恋の話を聞き、祝砲を撃ちます。 | （中で鼻をすする音がする）
彼の返事 | 「姫君、どうか離れてお座りを。燃える者より」 | しっ。また読んでいるの。
予行演習 | 並んで座る練習です。今のところ全員に火がつきました。 | 腕一本分だ！誰の腕だ？
灯りを消して | 最後の灯りを消しに、彼女が来ます。あなたのです。 | 灯りを消して。彼は照れ屋なの。
二人は腕一本分離れて並びます。とても静かで、何かがチクタク鳴るのが聞こえます。
]], KO = [[
연애편지 | 나방 부인이 촛불 왕을 사랑합니다. 잘될 리가 없죠. | 그녀가 내 얘기도 하나?
단 하나의 빛 | 그이만 보고 싶어서 다른 빛은 모두 꺼야 합니다. | 쉿. 그를 생각하는 중이야.
뱃놀이 | 황제가 배를 빌려줬습니다. 물이 새는데 돌려 달랍니다. | 저어라. 아니면 가라앉거나. 낭만적이군.
반딧불 우편 | 반딧불이가 편지를 나릅니다. 가다가 소리 내어 읽기도 합니다. | 그건 사생활이야!
짧아진다 | 촛불 왕이 점점 짧아집니다. 나방들이 서두릅니다. | 쉿. 키 얘기는 하지 마.
새 날개 | 그 밤을 위해 모두 바느질을 했습니다. 이제 나옵니다. | 작은 게 아냐. 농축된 거야.
축포 | 대장간의 무언가가 사랑 소식을 듣고 축포를 쏩니다. | (안에서 훌쩍이는 소리)
그의 답장 | “부인, 부디 거리를 두시오. 불타는 이가.” | 쉿. 또 읽고 있어.
예행연습 | 나란히 앉는 연습입니다. 지금까지 모두 불이 붙었습니다. | 팔 하나 거리! 누구 팔로?
등불을 꺼라 | 그녀가 마지막 불을 끄러 직접 옵니다. 당신 불입니다. | 등불을 꺼 줘요. 그는 수줍거든요.
둘은 팔 하나 거리에 나란히 앉았습니다. 너무 고요해서 째깍 소리가 들립니다.
]], RU = [[
Любовные письма | Госпожа мотыльков любит Короля свечей. Добром это не кончится. | Она хоть говорит обо мне?
Только один свет | Она хочет видеть лишь его. Остальные огни надо погасить. | Тсс. Она думает о нём.
Прогулка на лодке | Император одолжил им лодку. Она течёт, и он хочет её назад. | Греби. Или тони. Романтика.
Почта светлячков | Письма носят светлячки. Иные по дороге читают вслух. | Это личное!
Он догорает | Король свечей всё короче. Мотыльки торопятся. | Тсс. Ни слова о его росте.
Новые крылья | К празднику все шили обновки. Вот и они. | Я не маленький. Я концентрированный.
Салют | Кто-то в кузнице услышал о любви и дал салют. | (внутри кто-то шмыгает носом)
Его ответ | «Милая госпожа, прошу, держитесь поодаль. Ваш, горящий». | Тсс. Она читает ещё раз.
Репетиция | Они учатся сидеть рядом. Пока что загорелись все. | На расстоянии вытянутой руки! Чьей?
Гасите лампы | Она сама пришла за последними огнями. За вашими. | Погасите лампы. Он стесняется.
Они сидят рядом, на расстоянии вытянутой руки. Так тихо, что слышно, как что-то тикает.
]], TR = [[
Aşk Mektupları | Güveler Hanımı, Mum Kralı'nı seviyor. Bunun sonu iyi olmaz. | Benden hiç söz ediyor mu?
Tek Bir Işık | Yalnız onu görmek istiyor. Öbür ışıklar sönmeli. | Şşt. Onu düşünüyor.
Kayık Gezisi | İmparator kayığını ödünç verdi. Su alıyor, geri de istiyor. | Kürek çek. Ya da bat. Ne romantik.
Ateş Böceği Postası | Mektupları ateş böcekleri taşıyor. Kimi yolda yüksek sesle okuyor. | O özeldi!
Kısalıyor | Mum Kralı gittikçe kısalıyor. Güveler acele ediyor. | Şşt. Boyu hakkında tek söz yok.
Yeni Kanatlar | Büyük gece için hepsi dikiş dikti. İşte çıkıyorlar. | Kısa değilim. Yoğunum.
Selam Atışı | Demirhanede biri aşkı duymuş, selam atışı yapıyor. | (içeride biri burnunu çekiyor)
Yanıtı | “Sevgili Hanımefendi, uzak durun lütfen. Yanan dostunuz.” | Şşt. Bir daha okuyor.
Prova | Yan yana oturmayı deniyorlar. Şimdiye dek herkes tutuştu. | Bir kol boyu! Kimin kolu?
Lambalarını Söndür | Son ışıklar için kendi geliyor. Onlar senin. | Lambalarını söndür. O utangaç.
Bir kol boyu arayla yan yana oturuyorlar. Öyle sessiz ki bir şeyin tıkırdadığı duyuluyor.
]] })

-- Rusted Forge: the war ended three hundred years ago, but nobody has told the machines.
tale(16, [[
list steel     | dawn    | clockwork | Master Gunner
clock gold     | noon    | punctual  | Great Cannon
butterfly gold | dusk    | clockwork | Lady of Moths
hammer steel   | day     | spares    | Master Gunner
note red       | grey !  | treaty    | Great Cannon
up steel       | evening | spares    | Master Gunner
bolt blue      | dusk !  | punctual  | Thunder Rider
armour gold    | night   | treaty    | Great Cannon
refresh gold   | mist !  | clockwork | Master Gunner
target red     | gloom ! | order     | Rust Colossus
]], {
EN = [[
Order Number One | The war ended three hundred years ago. Nobody has told the machines. | Wind from the left. Perfect.
Punctual | They come every ten seconds. You could set your watch by them. | (something rolls inside)
An Oven in Love | The Lady of Moths has seen the furnace glow. She is only looking. | He needn't know of this.
Spare Parts | One falls, and the next wears his arm. | That was my good eye. I want it back.
The Peace Treaty | You show it to them. They check it. Now it has a hole. | (something reads inside)
Promotion | Whoever has lasted a hundred years may march in front. | Only two hundred to go.
They Answer the Thunder | The thunder is offended, and sends somebody down. | Who shot at my cloud?
New Paint | They are rusty, so they were painted. With red lead, and while marching. | (something drips inside)
Wound Up | Somebody has wound them all up at once. | Don't look at me. Look at the wind.
Target: Wall | The Colossus has carried this order for three hundred years. | TARGET: WALL. SIGNED: …UNREADABLE.
You sign it: “Done.” The Colossus sits down at last. From the mountains comes cheering.
]], CH = [[
一号命令 | 战争三百年前就结束了，没人告诉机器。 | 左侧来风，完美。
准时 | 他们每十秒来一趟，可以拿来对表。 | （里面有东西在滚动）
恋爱的炉子 | 飞蛾夫人看见炉子发光，她只是看看。 | 别让他知道。
备用零件 | 倒下一个，下一个就装上他的胳膊。 | 那是我最好使的眼睛，还我。
和约 | 你拿给他们看，他们一检查，上面多了个洞。 | （里面有东西在念条约）
升职 | 撑过一百年的可以走在前面。 | 还差两百年。
他们回应雷声 | 雷生气了，派了个人下来。 | 谁打了我的云？
新油漆 | 他们生了锈，就边行军边刷红漆。 | （里面有东西在滴）
上满发条 | 有人一下子给他们全上了发条。 | 别看我，看风。
目标：城墙 | 巨像带着这道命令走了三百年。 | 目标：城墙。签名：……看不清。
你签上“已完成”，巨像终于坐下了。山那边传来欢呼声。
]], JA = [[
第一号命令 | 戦争は三百年前に終わりました。機械には誰も知らせていません。 | 左からの風。完璧だ。
時間どおり | 十秒ごとに来ます。時計を合わせられます。 | （中で何かが転がる）
恋する炉 | 蛾の貴婦人が炉の輝きを見つけました。見ているだけです。 | 彼には内緒よ。
予備の部品 | 一体倒れると、次がその腕を付けて来ます。 | それは私のいい方の目だ。返してくれ。
平和条約 | 見せると調べてくれました。今は穴が開いています。 | （中で何かが読んでいる）
昇進 | 百年もった者は、先頭を歩けます。 | あと二百年だ。
雷への返事 | 怒った雷が、誰かをよこしました。 | 私の雲を撃ったのは誰だ？
塗り直し | 錆びたので、行進しながら赤く塗られました。 | （中で何かが滴る）
ぜんまい | 誰かが全部のぜんまいを一度に巻きました。 | 私を見るな。風を見ろ。
目標、城壁 | 巨像はこの命令を三百年運んできました。 | 目標：城壁。署名：…判読不能。
あなたは「完了」と書きました。巨像はやっと座ります。山から歓声が聞こえます。
]], KO = [[
제1호 명령 | 전쟁은 삼백 년 전에 끝났습니다. 기계들에겐 아무도 말 안 했습니다. | 왼쪽 바람. 완벽해.
시간 엄수 | 십 초마다 옵니다. 시계를 맞춰도 됩니다. | (안에서 뭔가 구른다)
사랑에 빠진 화덕 | 나방 부인이 화덕 불빛을 봤습니다. 보기만 한답니다. | 그이에겐 비밀이에요.
예비 부품 | 하나가 쓰러지면 다음이 그 팔을 달고 옵니다. | 그건 내 성한 눈이다. 돌려줘.
평화 조약 | 보여 주자 확인했습니다. 이제 구멍이 났습니다. | (안에서 뭔가 읽는다)
승진 | 백 년을 버틴 이는 앞에서 걷습니다. | 이백 년만 더.
천둥에 답하다 | 천둥이 화가 나서 누군가를 내려보냅니다. | 누가 내 구름을 쐈어?
새 페인트 | 녹슬어서 행진하며 빨갛게 칠했습니다. | (안에서 뭔가 떨어진다)
태엽 | 누가 모두의 태엽을 한꺼번에 감았습니다. | 날 보지 마. 바람을 봐.
목표: 성벽 | 거상은 이 명령을 삼백 년 동안 지녔습니다. | 목표: 성벽. 서명: …판독 불가.
당신이 “완료”라고 서명하자 거상이 마침내 앉습니다. 산에서 환호가 들립니다.
]], RU = [[
Приказ номер один | Война кончилась триста лет назад. Машинам никто не сказал. | Ветер слева. Отлично.
Точно в срок | Они идут каждые десять секунд. По ним можно сверять часы. | (внутри что-то катится)
Влюблённая печь | Госпожа мотыльков увидела, как светится горн. Она только смотрит. | Ему знать не обязательно.
Запчасти | Один упал, и следующий носит его руку. | Это мой хороший глаз. Верните.
Мирный договор | Вы его показали. Они проверили. Теперь в нём дыра. | (внутри что-то читает)
Повышение | Кто продержался сто лет, идёт впереди. | Осталось всего двести.
Ответ грому | Гром обиделся и прислал кого-то вниз. | Кто стрелял в мою тучу?
Свежая краска | Они заржавели, и их покрасили. Прямо на марше. | (внутри что-то капает)
Завод до упора | Кто-то завёл их всех сразу. | Не на меня смотрите. На ветер.
Цель: стена | Колосс несёт этот приказ триста лет. | ЦЕЛЬ: СТЕНА. ПОДПИСЬ: …НЕРАЗБОРЧИВО.
Вы подписали: «Исполнено». Колосс наконец сел. С гор доносятся крики «ура».
]], TR = [[
Bir Numaralı Emir | Savaş üç yüz yıl önce bitti. Makinelere kimse söylemedi. | Rüzgâr soldan. Mükemmel.
Dakik | On saniyede bir geliyorlar. Saat onlara göre kurulur. | (içeride bir şey yuvarlanıyor)
Âşık Ocak | Güveler Hanımı ocağın parladığını görmüş. Yalnızca bakıyor. | Onun bilmesi gerekmez.
Yedek Parça | Biri düşüyor, sonraki onun kolunu takıyor. | Sağlam gözümdü. Geri ver lütfen.
Barış Antlaşması | Gösterdin. İncelediler. Şimdi bir deliği var. | (içeride biri okuyor)
Terfi | Yüz yıl dayanan önde yürür. | Yalnız iki yüz yıl kaldı.
Göğe Yanıt | Gök gürültüsü gücendi, aşağı birini yolladı. | Bulutuma kim ateş etti?
Yeni Boya | Paslanmışlardı, yürürken kırmızıya boyandılar. | (içeride bir şey damlıyor)
Kurulu | Biri hepsini birden kurmuş. | Bana bakma. Rüzgâra bak.
Hedef: Sur | Heykel bu emri üç yüz yıldır taşıyor. | HEDEF: SUR. İMZA: …OKUNMUYOR.
İmzayı attın: “Yapıldı.” Heykel sonunda oturdu. Dağlardan alkış sesleri geliyor.
]] })

-- Storm Heights: a race, with the player's gate as the finishing line.
tale(17, [[
flag gold      | dawn    | start     | Thunder Rider
fast blue      | day     | crowd     | Feathered Serpent
gear steel     | noon    | giant     | Rust Colossus
cloud steel    | grey !  | start     | Thunder Rider
compass red    | noon    | shortcut  | Feathered Serpent
paw gold       | evening | sides     | Bear King
lotus pink     | dusk    | scouts    | Queen of Thorns
two gold       | day !   | procession| Thunder Rider
five teal      | evening | dance     | Feathered Serpent
trophy gold    | gloom ! | finish    | Storm Hound
]], {
EN = [[
Ready, Steady… | Every hundred years the storms hold a race. The finish is your gate. | First the flash. Then me.
Nobody Brakes | Brakes haven't been invented up here. | I am only the referee. Duck!
A Slow Starter | The Colossus started three hundred years ago. Here he comes. | PLACE: LAST. TARGET: FIRST.
False Start | They all go back and start again. Only louder. | It wasn't me. It was my thunder.
A Short Cut | Somebody has found one. It leads through your wall. | The rules say nothing of walls.
Through the Cave | The course leads through a cave. Somebody was asleep in it. | Who rides through my bed?
Flowers for the Winner | The Queen of Thorns brings the prize. She would rather keep it. | Roses first. Then the rest.
The Second Lap | Nobody had told you of a second lap. | Did you miss me? I was away for a minute.
Neck and Neck | All are level. The referee needs a line, and draws it on you. | Don't move. You are the line.
The Favourite | The Storm Hound always starts last. It is more fun. | Run. I'll give you ten seconds.
You win! The prize is a rose bush. It looks at your wall in a strange way.
]], CH = [[
各就各位…… | 风暴每一百年赛跑一次，终点就是你的城门。 | 先是闪电，然后是我。
没人刹车 | 山上还没发明刹车。 | 我只是裁判。低头！
起步慢 | 巨像三百年前就出发了，现在到了。 | 名次：最后。目标：第一。
抢跑 | 大家都退回去重来，只是更响了。 | 不是我，是我的雷。
近路 | 有人找到一条近路，要穿过你的城墙。 | 规则没提城墙。
穿过山洞 | 赛道经过一个山洞，里面有人在睡觉。 | 谁骑马穿过我的床？
献给冠军的花 | 荆棘女王带来了奖品，她更想自己留着。 | 先是玫瑰，然后是其他。
第二圈 | 没人告诉你还有第二圈。 | 想我了吗？我才走了一分钟。
不分先后 | 大家齐头并进。裁判需要一条线，就画在你身上。 | 别动，你就是线。
夺冠热门 | 风暴猎犬总是最后起跑，那样更有趣。 | 跑吧，让你十秒。
你赢了！奖品是一丛玫瑰，它看你的城墙的眼神怪怪的。
]], JA = [[
位置について… | 嵐は百年ごとに競走します。ゴールはあなたの門です。 | 光が先。次が私だ。
誰も止まらない | ここではまだブレーキが発明されていません。 | 私はただの審判。伏せて！
出遅れ | 巨像は三百年前に出発しました。今、着きます。 | 順位：最下位。目標：一位。
フライング | みな戻ってやり直します。前よりうるさく。 | 私ではない。私の雷だ。
近道 | 誰かが見つけました。あなたの城壁を通ります。 | 規則に城壁のことはない。
洞穴を抜けて | 道は洞穴を通ります。誰かが寝ていました。 | わしの寝床を走るのは誰だ？
勝者に花を | 茨の女王が賞品を持って来ました。本当は渡したくありません。 | まずは薔薇。それから残りを。
二周目 | 二周目があるなんて聞いていません。 | 会いたかった？一分ぶりだ。
横一線 | みな並びました。審判は線が要るので、あなたに引きます。 | 動かないで。あなたが線です。
優勝候補 | 嵐の猟犬はいつも最後に出ます。その方が面白いので。 | 走れ。十秒やろう。
優勝です！賞品は薔薇の木。あなたの城壁を妙な目で見ています。
]], KO = [[
준비… | 폭풍들은 백 년마다 경주합니다. 결승선은 당신의 성문입니다. | 번쩍이 먼저. 그다음이 나다.
멈추지 않는다 | 하늘엔 아직 브레이크가 없습니다. | 난 심판일 뿐. 숙여!
늦은 출발 | 거상은 삼백 년 전에 출발했습니다. 이제 옵니다. | 순위: 꼴찌. 목표: 일등.
부정 출발 | 모두 돌아가 다시 출발합니다. 더 시끄럽게요. | 나 아니다. 내 천둥이다.
지름길 | 누가 찾았습니다. 당신 성벽을 지나갑니다. | 규칙에 성벽 얘긴 없다.
동굴을 지나 | 길이 동굴을 지납니다. 누가 자고 있었습니다. | 누가 내 침대 위를 달려?
우승자에게 꽃을 | 가시의 여왕이 상품을 가져왔습니다. 주기는 싫답니다. | 장미 먼저. 그다음 나머지.
두 바퀴째 | 두 바퀴라고 아무도 말 안 했습니다. | 보고 싶었어? 일 분 만이네.
나란히 | 모두 나란합니다. 심판이 선을 당신 위에 긋습니다. | 움직이지 마. 네가 선이야.
우승 후보 | 폭풍 사냥개는 늘 맨 나중에 출발합니다. 그게 재밌으니까요. | 뛰어. 십 초 준다.
우승입니다! 상품은 장미 덤불입니다. 당신 성벽을 묘하게 쳐다봅니다.
]], RU = [[
На старт… | Раз в сто лет бури устраивают гонку. Финиш — ваши ворота. | Сперва вспышка. Потом я.
Никто не тормозит | Здесь наверху тормозов ещё не изобрели. | Я только судья. Пригнитесь!
Долгий разгон | Колосс стартовал триста лет назад. Вот и он. | МЕСТО: ПОСЛЕДНЕЕ. ЦЕЛЬ: ПЕРВОЕ.
Фальстарт | Все идут назад и начинают снова. Только громче. | Это не я. Это мой гром.
Короткий путь | Его кто-то нашёл. Он ведёт сквозь вашу стену. | О стенах в правилах ни слова.
Через пещеру | Трасса идёт через пещеру. Там кто-то спал. | Кто скачет по моей постели?
Цветы победителю | Королева шипов принесла приз. Отдавать его ей жаль. | Сначала розы. Потом остальное.
Второй круг | О втором круге вас не предупреждали. | Соскучились? Меня не было минуту.
Ноздря в ноздрю | Все наравне. Судье нужна черта, и он проводит её по вам. | Не двигайтесь. Черта — это вы.
Фаворит | Штормовой пёс всегда стартует последним. Так веселее. | Бегите. Даю десять секунд.
Победа! Приз — розовый куст. Он как-то странно смотрит на вашу стену.
]], TR = [[
Yerlerinize, Hazır… | Fırtınalar yüz yılda bir yarışır. Bitiş çizgisi senin kapın. | Önce şimşek. Sonra ben.
Kimse Fren Yapmıyor | Yukarıda fren daha icat edilmedi. | Ben yalnız hakemim. Eğil!
Yavaş Başlayan | Heykel üç yüz yıl önce yola çıktı. İşte geliyor. | SIRA: SON. HEDEF: BİRİNCİLİK.
Hatalı Çıkış | Hepsi geri dönüp yeniden başlıyor. Yalnız daha gürültülü. | Ben değildim. Gök gürültümdü.
Kestirme Yol | Biri bulmuş. Surunun içinden geçiyor. | Kurallarda sur yazmıyor.
Mağaranın İçinden | Yol bir mağaradan geçiyor. İçinde biri uyuyordu. | Yatağımdan kim geçiyor?
Kazanana Çiçek | Dikenler Kraliçesi ödülü getirdi. Vermeye kıyamıyor. | Önce güller. Sonra gerisi.
İkinci Tur | İkinci turdan kimse söz etmemişti. | Özledin mi? Bir dakika yoktum.
Başa Baş | Hepsi aynı hizada. Hakem çizgiyi senin üstüne çekiyor. | Kıpırdama. Çizgi sensin.
Favori | Fırtına Tazısı hep en son başlar. Daha eğlenceli. | Koş. Sana on saniye.
Kazandın! Ödül bir gül çalısı. Suruna bir tuhaf bakıyor.
]] })

-- Thornwild: a contest for the prettiest ruin, which the player's wall shall become.
tale(18, [[
lotus pink     | dawn    | flowerbed | Queen of Thorns
horn gold      | day     | procession| Bear King
bone steel     | noon    | sides     | Storm Hound
swords red     | noon    | camp      | Queen of Thorns
sprout green   | dawn !  | overnight | Bear King
heart gold     | evening | crowd     | Queen of Thorns
torch red      | dusk    | scouts    | Furnace Smith
rain blue      | grey !  | tide      | Bear King
list pink      | day     | shields   | Queen of Thorns
tree green     | gloom ! | judge     | Root Tyrant
]], {
EN = [[
The Prettiest Ruin | There is a contest for it. The Queen of Thorns has entered your wall. | It isn't one yet. I am working on it.
Who Woke Him? | The pipers play at dawn. The Bear King had asked for silence, until spring. | Who woke me?
A Dog in the Flower Bed | The Storm Hound buries a bone. It is as long as your wall. | Throw it! THROW it!
The Hedge Trimmers | They cut whatever stands out. You stand out. | A little off the top.
Overnight | Overnight everything has grown, up to the battlements. | I only slept for an hour!
Roses Are Red | She has written a poem. All her guards have learnt it by heart. | Roses are red. Walls are, too. Soon.
Leaves Are Burnt | A smith burns the leaves, and whatever is near them. | Mind the sparks.
Watering | One shouldn't water so much. Now the flower beds come to you. | My cave is wet. MY cave!
The Judges Are Coming | Quick, sweep! No, not tidier. More ruined! | A crack here. And ivy. Lots of ivy.
The Judge Has Roots | The Root Tyrant gives points. He takes them off for each stone that still stands. | Zero points. Let me help you.
Your wall wins a prize of its own: “Most Stubborn”. Behind the hedge rises a column of smoke. No: two.
]], CH = [[
最美废墟 | 有个最美废墟比赛，荆棘女王替你的城墙报了名。 | 还不算废墟，我正在努力。
谁吵醒了他？ | 笛手们一早就吹。熊王说过，开春前要安静。 | 谁把我吵醒的？
花坛里的狗 | 风暴猎犬在埋骨头，骨头跟你的城墙一样长。 | 扔呀！快扔呀！
修剪树篱 | 凡是冒头的都要剪，你就冒头了。 | 上面稍微剪一点。
一夜之间 | 一夜之间什么都长高了，一直长到城垛。 | 我才睡了一个钟头！
玫瑰是红的 | 她写了首诗，卫兵们全背熟了。 | 玫瑰是红的，城墙很快也是。
烧树叶 | 铁匠在烧树叶，还有树叶旁边的一切。 | 小心火花。
浇水 | 水不该浇这么多，现在花坛漂到你这儿来了。 | 我家进水了。我家！
评委来了 | 快打扫！不对，不是更整齐，是更破！ | 这里裂条缝，再来点常春藤。
评委有根 | 根须暴君来打分，每块没倒的石头都要扣分。 | 零分。我来帮你。
你的城墙得了个特别奖：“最倔强”。树篱后面升起了烟，不对，是两股烟。
]], JA = [[
一番美しい廃墟 | その大会があります。茨の女王が城壁を勝手に申し込みました。 | まだ廃墟じゃないわね。今からよ。
誰が起こした？ | 笛吹きは夜明けに吹きます。熊の王は春まで静かにと頼んだのに。 | わしを起こしたのは誰だ？
花壇の犬 | 嵐の猟犬が骨を埋めます。城壁ほどの長さです。 | 投げて！投げてったら！
生け垣の手入れ | はみ出た物は切ります。あなたははみ出ています。 | 上を少しだけね。
ひと晩で | ひと晩で何もかも伸び、胸壁まで届きました。 | 一時間しか寝とらんぞ！
薔薇は赤い | 女王が詩を書きました。衛兵はみな暗記しました。 | 薔薇は赤い。城壁もじきに赤い。
落ち葉焚き | 鍛冶屋が落ち葉を焼きます。そばにある物も全部です。 | 火花に気をつけな。
水やり | やりすぎました。花壇の方がこちらへ流れて来ます。 | わしの穴が濡れた。わしの穴が！
審査員が来る | 早く掃除を！いえ、きれいにではなく、もっとぼろぼろに！ | ここにひび。それと蔦。たっぷり。
審査員には根がある | 根の暴君が採点します。まだ立つ石の数だけ減点です。 | 零点だ。手伝ってやろう。
城壁は特別賞「一番の頑固者」を取りました。生け垣の向こうに煙が一筋。いえ、二筋です。
]], KO = [[
가장 예쁜 폐허 | 그런 대회가 있습니다. 가시의 여왕이 당신 성벽을 출품했습니다. | 아직 폐허는 아니지. 노력 중이야.
누가 깨웠지? | 피리꾼들은 새벽에 붑니다. 곰왕은 봄까지 조용히 하랬는데요. | 누가 날 깨웠어?
꽃밭의 개 | 폭풍 사냥개가 뼈를 묻습니다. 당신 성벽만큼 깁니다. | 던져! 던지라고!
울타리 다듬기 | 튀어나온 건 자릅니다. 당신이 튀어나왔습니다. | 위만 살짝.
하룻밤 새 | 하룻밤 새 모든 게 성가퀴까지 자랐습니다. | 한 시간밖에 안 잤는데!
장미는 붉다 | 여왕이 시를 썼습니다. 호위병들이 다 외웠습니다. | 장미는 붉다. 성벽도 곧 붉다.
낙엽 태우기 | 대장장이가 낙엽과 그 곁의 모든 것을 태웁니다. | 불똥 조심해.
물 주기 | 너무 많이 줬습니다. 이제 꽃밭이 당신에게 떠내려옵니다. | 내 굴이 젖었다. 내 굴이!
심사위원이 온다 | 빨리 쓸어요! 아니, 깨끗하게 말고 더 무너지게! | 여기 금 하나. 담쟁이도 듬뿍.
뿌리 달린 심사위원 | 뿌리 폭군이 점수를 줍니다. 서 있는 돌마다 깎습니다. | 영점. 내가 도와주지.
성벽이 특별상 “최고 고집”을 받았습니다. 울타리 뒤로 연기가 오릅니다. 아니, 두 줄기입니다.
]], RU = [[
Самая красивая руина | Есть такой конкурс. Королева шипов записала вашу стену. | Пока не руина. Я над этим работаю.
Кто его разбудил? | Дудочники играют на заре. Король медведей просил тишины до весны. | Кто меня разбудил?
Пёс в клумбе | Штормовой пёс закапывает кость. Она длиной с вашу стену. | Бросай! БРОСАЙ!
Стрижка изгороди | Они стригут всё, что торчит. Вы торчите. | Сверху чуть покороче.
За ночь | За ночь всё выросло, до самых зубцов. | Я спал всего час!
Розы красны | Она написала стихи. Вся стража выучила их наизусть. | Розы красны. Стена тоже. Скоро.
Жгут листья | Кузнец жжёт листья и всё, что рядом. | Осторожно, искры.
Полив | Не надо было лить столько. Теперь клумбы плывут к вам. | В берлоге сыро. В МОЕЙ берлоге!
Жюри идёт | Скорее, метите! Нет, не чище. Разрушеннее! | Тут трещину. И плющ. Много плюща.
У судьи есть корни | Тиран корней ставит баллы и снимает за каждый стоящий камень. | Ноль баллов. Давайте помогу.
Ваша стена берёт свой приз: «Самая упрямая». За изгородью дым. Нет, два дыма.
]], TR = [[
En Güzel Harabe | Bunun yarışması var. Dikenler Kraliçesi surunu yazdırmış. | Daha harabe değil. Uğraşıyorum.
Kim Uyandırdı? | Kavalcılar şafakta çalıyor. Ayı Kralı bahara dek sessizlik istemişti. | Beni kim uyandırdı?
Çiçeklikte Köpek | Fırtına Tazısı kemik gömüyor. Kemik surun kadar uzun. | At onu! ATSANA!
Çit Budayanlar | Göze batanı kesiyorlar. Sen göze batıyorsun. | Üstten azıcık.
Bir Gecede | Bir gecede her şey mazgallara kadar büyüdü. | Yalnız bir saat uyudum!
Güller Kırmızı | Bir şiir yazmış. Bütün muhafızlar ezberledi. | Güller kırmızı. Sur da. Yakında.
Yaprak Yakmak | Bir demirci yaprakları yakıyor, yakınındaki her şeyi de. | Kıvılcıma dikkat.
Sulama | Fazla su verilmiş. Şimdi çiçeklikler sana geliyor. | İnim ıslak. BENİM inim!
Jüri Geliyor | Çabuk, süpür! Hayır, temiz değil. Daha yıkık! | Şuraya çatlak. Bir de sarmaşık. Bol.
Yargıcın Kökleri Var | Kök Tiranı puan veriyor. Ayakta duran her taş için de kırıyor. | Sıfır puan. Dur, yardım edeyim.
Surun özel ödül aldı: “En İnatçı”. Çitin ardında duman var. Hayır: iki duman.
]] })

-- Cinder Plain: twins share one war, and quarrel about it.
tale(19, [[
people red     | dawn    | sides     | Furnace Smith
left red       | day     | left      | War God
right gold     | day     | right     | Furnace Smith
drum red       | noon    | procession| War God
heart red      | evening | reconciled| Furnace Smith
tree green     | dusk    | camp      | Root Tyrant
mail violet    | night   | scouts    | Black Banner
clock gold     | dusk    | doubling  | War God
shout gold     | grey !  | crowd     | Furnace Smith
two red        | gloom ! | twins     | Cinder Twin
]], {
EN = [[
One War for Two | The Cinder Twins have only one war, and share it badly. | One sword for two. I warned their mother.
Left | Today it is the left twin's turn. Everything comes from the left. | Finally. Somebody who stands.
Right | Today it is the right twin's turn. He says that he does it better. | The right boots are ready. Only the right.
Half a Drum | They have cut the drum in two. Now it only says “boo”. | Boo. Boo. It used to go “boom”.
They Make Up | They have made up. That is worse. | They hugged! I had to look away.
A Line in the Ash | They have drawn a border. Your gate is exactly on it, and so is a tree. | I was here before the line.
Post for the Twins | Somebody brings a letter: “Try this wall.” It has a black seal. | Two copies. They tore up the first.
Who Is Older? | By one minute. Both. They count it out on your wall. | I was there. I don't remember it.
A Birthday Cake | One cake, two knives, and a hundred guests who have been told nothing. | I forged the knives. Sorry.
One Was Always Enough | Only one of them comes. So does the other. | One of us was always enough.
They share a cell now, and quarrel about the window. Beyond the ash there is only one gate left.
]], CH = [[
两人一场仗 | 灰烬双子只有一场仗打，还分不匀。 | 两个人一把剑，我警告过他们妈妈。
左边 | 今天轮到左边的，一切都从左边来。 | 终于有人站得住了。
右边 | 今天轮到右边的，他说自己打得更好。 | 右脚的靴子好了，只有右脚。
半面鼓 | 他们把鼓切成两半，现在只会“咚”半声。 | 以前是“咚咚”，现在是“咚”。
他们和好了 | 他们和好了，这更糟。 | 他们抱在一起，我都不敢看。
灰里的线 | 他们画了条界线，正好穿过你的城门，还有一棵树。 | 先有我，后有线。
双子的信 | 有人送来一封信：“试试这座城墙。”盖着黑印。 | 一式两份，第一份被撕了。
谁是哥哥？ | 都说自己早生一分钟，要在你的城墙上数清楚。 | 我在场，可是不记得了。
生日蛋糕 | 一个蛋糕，两把刀，一百位什么都不知道的客人。 | 刀是我打的，抱歉。
一个就够了 | 只来了一个。另一个也来了。 | 我们之中一个就够了。
现在他们同住一间牢房，为窗户吵架。灰烬的那边，只剩一扇门了。
]], JA = [[
二人に戦は一つ | 灰の双子には戦が一つだけ。分けるのが下手です。 | 二人に剣一本。母親には忠告した。
左 | 今日は左の番です。すべて左から来ます。 | やっと立っている者がいた。
右 | 今日は右の番です。自分の方が上手だと言います。 | 右の長靴ができた。右だけだ。
半分の太鼓 | 太鼓を二つに切りました。今は「ど」としか鳴りません。 | ど。ど。前は「どん」だった。
仲直り | 二人は仲直りしました。もっと困ります。 | 抱き合っていた。見ていられん。
灰の上の線 | 境界線を引きました。ちょうど城門の上、木も一本。 | 線より先にいたのは私だ。
双子への手紙 | 誰かが手紙を届けます。「この城壁を試せ」。黒い印つきです。 | 二通ある。一通目は破られた。
どちらが兄？ | 一分の差です。どちらも譲らず、城壁の上で数えます。 | その場にいたが、覚えておらん。
誕生日ケーキ | ケーキ一つ、ナイフ二本、何も聞いていない客が百人。 | ナイフは俺が打った。すまん。
一人で十分 | 来るのは一人だけ。もう一人も来ます。 | 我らは一人で十分だった。
今は同じ牢で、窓のことでけんかしています。灰の向こうに、残る門はただ一つ。
]], KO = [[
둘에 전쟁 하나 | 재의 쌍둥이는 전쟁이 하나뿐인데 잘 나누지 못합니다. | 둘에 칼 하나. 어머니께 경고했지.
왼쪽 | 오늘은 왼쪽 차례입니다. 모두 왼쪽에서 옵니다. | 드디어 서 있는 자가 있군.
오른쪽 | 오늘은 오른쪽 차례입니다. 자기가 더 잘한답니다. | 오른쪽 장화 다 됐다. 오른쪽만.
반쪽 북 | 북을 둘로 잘랐습니다. 이제 “두”만 납니다. | 두. 두. 전엔 “둥”이었지.
화해 | 둘이 화해했습니다. 더 나쁩니다. | 껴안더군! 차마 못 봤다.
재 위의 선 | 경계선을 그었습니다. 성문이 딱 그 위에 있고, 나무도요. | 선보다 내가 먼저였다.
쌍둥이의 편지 | 누가 편지를 가져옵니다. “이 성벽을 쳐 보라.” 검은 인장입니다. | 두 통이다. 첫 통은 찢더군.
누가 형이지? | 일 분 차이입니다. 둘 다요. 성벽 위에서 세어 본답니다. | 나도 거기 있었는데 기억이 없다.
생일 케이크 | 케이크 하나, 칼 둘, 아무것도 못 들은 손님 백 명. | 칼은 내가 벼렸다. 미안.
하나면 충분했다 | 하나만 옵니다. 다른 하나도 옵니다. | 우리 중 하나면 늘 충분했다.
이제 한 감방에서 창문을 두고 다툽니다. 재 너머에 남은 문은 하나뿐입니다.
]], RU = [[
Одна война на двоих | У Пепельных близнецов одна война, и делят они её плохо. | Один меч на двоих. Я предупреждал их мать.
Слева | Сегодня очередь левого. Всё идёт слева. | Наконец-то хоть кто-то стоит.
Справа | Сегодня очередь правого. Он говорит, что у него лучше. | Правые сапоги готовы. Только правые.
Полбарабана | Барабан разрезали пополам. Теперь он говорит только «бу». | Бу. Бу. Раньше было «бум».
Они помирились | Они помирились. Это хуже. | Они обнялись! Я отвернулся.
Черта на пепле | Они провели границу. Ваши ворота точно на ней. И одно дерево. | Я стоял тут до черты.
Письмо близнецам | Кто-то принёс письмо: «Попробуй эту стену». Печать чёрная. | Два экземпляра. Первый порвали.
Кто старше? | На минуту. Оба. Отсчитывают её на вашей стене. | Я там был. Но не помню.
Именинный торт | Один торт, два ножа и сто гостей, которым ничего не сказали. | Ножи ковал я. Простите.
Хватало и одного | Идёт только один. Другой тоже. | Одного из нас всегда хватало.
Теперь они сидят в одной камере и спорят об окне. За пеплом остались лишь одни врата.
]], TR = [[
İki Kişiye Bir Savaş | Kül İkizleri'nin tek savaşı var, onu da paylaşamıyorlar. | İki kişiye bir kılıç. Annelerini uyardım.
Sol | Bugün sıra soldakinde. Her şey soldan geliyor. | Sonunda. Ayakta duran biri.
Sağ | Bugün sıra sağdakinde. Daha iyi yaptığını söylüyor. | Sağ çizmeler hazır. Yalnız sağlar.
Yarım Davul | Davulu ikiye böldüler. Artık yalnız “gü” diyor. | Gü. Gü. Eskiden “güm” derdi.
Barıştılar | Barıştılar. Bu daha kötü. | Sarıldılar! Bakamadım.
Külde Bir Çizgi | Sınır çizdiler. Tam üstünde kapın, bir de ağaç var. | Çizgiden önce ben vardım.
İkizlere Mektup | Biri mektup getiriyor: “Bu suru dene.” Mührü kara. | İki kopya. İlkini yırttılar.
Hangisi Büyük? | Bir dakika farkla. İkisi de. Surunun üstünde sayıyorlar. | Oradaydım. Hatırlamıyorum.
Doğum Günü Pastası | Bir pasta, iki bıçak ve hiçbir şeyden habersiz yüz konuk. | Bıçakları ben dövdüm. Pardon.
Biri Hep Yeterdi | Yalnız biri geliyor. Öteki de. | Birimiz hep yeterdi.
Şimdi aynı hücredeler, pencere için kavga ediyorlar. Külün ötesinde tek bir kapı kaldı.
]] })

-- Last Gate: all whom the player has beaten come back, because somebody has written letters to them.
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
The Curtain Was Too Short | Everybody you have beaten waits behind the Last Gate. The first ones know the way. | It reached to my knees. To my KNEES!
It Is Cold Again | Frost Maw has practised. His snowmen have brought scarves. | I can blow for an hour now.
A Second Honeymoon | The newly-weds are back. They have children. Count them. | Blub? (He says: Remember us?)
The Appeal | The court of the ruins sits once more. You are late again. | The case is open. So is your wall.
Who Wrote the Letters? | Each of them got one: “Try this wall.” Here comes the banner with that seal. | I only carry the post. And the army.
No More Moon | A cub has swallowed the moon, and is still hungry. | I was a cub yesterday.
One More Dance | The Duke's ball goes on. This time nobody wears a mask. | Your invitation? I AM the invitation!
The Twins Agree | For the first time in their lives: you are in the way. | He is right. I hate that.
All of Them | Somebody from every land, in the order in which you won. | The last letter is for you. Read it well.
He Has Time | He has stormed every wall there is. Yours he has saved for last. | I have all the time in the world.
Yours is the first wall that held. He puts his hat down, and asks whether he may come in. You make tea.
]], CH = [[
门帘太短了 | 你打败过的都等在最后之门后面。最先来的认得路。 | 只到我的膝盖！膝盖！
又变冷了 | 霜吼练过了，他的雪人还围了围巾。 | 我现在能吹一个钟头。
再度蜜月 | 新婚夫妇回来了，还带着孩子。数数看。 | 咕噜？（他说：还记得我们吗？）
上诉 | 废墟法庭再次开庭，你又迟到了。 | 案子重开了，你的墙也开了。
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
また新婚旅行 | 新婚の二人が子どもを連れて戻りました。数えてみて。 | ぶく？（覚えてる？の意味）
控訴 | 廃墟の法廷がまた開きます。あなたはまた遅刻です。 | 審理は開かれた。城壁もだ。
手紙の主は？ | みな「この城壁を試せ」という手紙を受け取りました。その印がこの旗に。 | 私は運ぶだけだ。手紙と軍をな。
月が消えた | 獣の子が月を呑み、まだ空腹です。 | 昨日はまだ子どもだった。
もう一曲 | 公爵の舞踏会は続きます。今度は誰も仮面なしです。 | 招待状？私が招待状だ！
双子、意見が合う | 生まれて初めて意見が合いました。あなたが邪魔です。 | 彼が正しい。腹が立つ。
全員集合 | どの土地からも誰かが、あなたが勝った順に来ます。 | 最後の手紙は君宛てだ。よく読め。
時間はある | 彼はすべての城壁を落としました。あなたのは最後に残してあります。 | 時間ならいくらでもある。
持ちこたえた城壁は初めてです。彼は帽子を置き、入ってもいいかと尋ねます。あなたはお茶をいれます。
]], KO = [[
너무 짧은 커튼 | 마지막 문 너머에 당신이 이긴 이들이 모두 기다립니다. 첫 손님은 길을 압니다. | 무릎까지밖에 안 왔어. 무릎!
다시 춥다 | 서리 아가리가 연습했습니다. 눈사람은 목도리까지 둘렀습니다. | 이제 한 시간은 불 수 있다.
두 번째 신혼 | 신혼부부가 아이들을 데리고 돌아왔습니다. 세어 보세요. | 부글? (우리 기억해? 라는 뜻)
항소 | 폐허의 법정이 다시 열립니다. 당신은 또 늦었습니다. | 재판이 열렸다. 성벽도 열린다.
편지는 누가? | 모두 편지를 받았습니다. “이 성벽을 쳐 보라.” 그 인장이 이 깃발에 있습니다. | 난 배달할 뿐이다. 편지와 군대를.
달이 없다 | 새끼 짐승이 달을 삼키고도 배고파합니다. | 어제까지 난 꼬마였다.
한 곡 더 | 공작의 무도회는 계속됩니다. 이번엔 아무도 가면을 안 씁니다. | 초대장? 내가 초대장이다!
쌍둥이의 화해 | 난생처음 뜻이 맞았습니다. 당신이 걸리적거린답니다. | 저 녀석 말이 맞아. 짜증 나.
모두 다 | 모든 땅에서 누군가가, 당신이 이긴 순서대로 옵니다. | 마지막 편지는 네 것이다. 잘 읽어라.
그에겐 시간이 있다 | 그는 모든 성벽을 무너뜨렸습니다. 당신 것은 마지막으로 아껴 두었습니다. | 시간이라면 얼마든지 있다.
버텨 낸 성벽은 처음입니다. 그는 모자를 내려놓고 들어가도 되느냐고 묻습니다. 당신은 차를 끓입니다.
]], RU = [[
Короткая штора | За Последними вратами ждут все, кого вы победили. Первые знают дорогу. | Она мне по колено. ПО КОЛЕНО!
Снова холодно | Морозная пасть тренировалась. Снеговики пришли в шарфах. | Теперь я могу дуть целый час.
Второй медовый месяц | Молодожёны вернулись, с детьми. Пересчитайте. | Бульк? (То есть: помните нас?)
Апелляция | Суд руин заседает снова. Вы опять опоздали. | Дело открыто. Ваша стена тоже.
Кто писал письма? | Каждый получил письмо: «Попробуй эту стену». Вот знамя с той печатью. | Я только ношу почту. И армию.
Луны больше нет | Детёныш проглотил луну и всё ещё голоден. | Вчера я был детёнышем.
Ещё один танец | Бал Герцога продолжается. Теперь все без масок. | Приглашение? Приглашение — это Я!
Близнецы согласны | Впервые в жизни: вы им мешаете. | Он прав. Терпеть этого не могу.
Все до одного | Кто-то из каждой земли, в том порядке, в каком вы побеждали. | Последнее письмо — вам. Читайте внимательно.
У него есть время | Он взял все стены на свете. Вашу приберёг напоследок. | Мне спешить некуда.
Ваша стена — первая, что устояла. Он кладёт шляпу и спрашивает, можно ли войти. Вы ставите чай.
]], TR = [[
Perde Kısa Geldi | Son Kapı'nın ardında yendiğin herkes bekliyor. İlk gelenler yolu biliyor. | Dizime kadardı. DİZİME!
Yine Soğuk | Ayaz Ağız çalışmış. Kardan adamlar atkı takmış. | Artık bir saat üfleyebiliyorum.
İkinci Balayı | Yeni evliler döndü. Çocukları var. Say bakalım. | Blup? (Yani: Bizi hatırladın mı?)
Temyiz | Harabelerin mahkemesi yine toplandı. Yine geç kaldın. | Dava açık. Surun da.
Mektupları Kim Yazdı? | Her birine bir mektup gelmiş: “Bu suru dene.” İşte o mührün sancağı. | Ben yalnızca postayı taşırım. Bir de orduyu.
Ay Yok Artık | Bir yavru ayı yuttu, hâlâ da aç. | Daha dün yavruydum.
Bir Dans Daha | Dükün balosu sürüyor. Bu kez kimse maske takmıyor. | Davetiye mi? Davetiye BENİM!
İkizler Anlaştı | Ömürlerinde ilk kez: Yollarını kesiyorsun. | Haklı. Sinir oluyorum.
Hepsi Birden | Her diyardan biri, senin yendiğin sırayla. | Son mektup sana. İyi oku.
Onun Vakti Var | Dünyadaki bütün surları yıktı. Seninkini sona sakladı. | Benim vaktim bol.
İlk dayanan sur seninki. Şapkasını bırakıp “Girebilir miyim?” diye soruyor. Çay koyuyorsun.
]] })

-- By land: the line after each won battle, as long as the tale goes on.
Lines.Each([[
3 | Your glass still shines. Somebody is still hungry. | 你的聚光镜还亮着，有人还饿着。 | レンズはまだ光っています。誰かはまだ空腹です。 | 렌즈는 아직 빛납니다. 누군가는 아직 배고픕니다. | Ваша линза ещё светит. Кто-то ещё голоден. | Merceğin hâlâ parlıyor. Birinin karnı hâlâ aç.
7 | Your tower isn't a candle yet. The party goes on. | 你的塔还没成蜡烛，派对继续。 | 塔はまだろうそくではありません。宴は続きます。 | 당신의 탑은 아직 초가 아닙니다. 잔치는 계속됩니다. | Ваша башня ещё не свеча. Праздник продолжается. | Kulen henüz mum olmadı. Parti sürüyor.
13 | The masks lie on the lawn. The band is tuning up again. | 面具落了一地，乐队又在调音。 | 芝生は仮面だらけ。楽団はまた音合わせ中です。 | 잔디밭엔 가면이 널렸고, 악단은 또 조율 중입니다. | Маски лежат на газоне. Оркестр снова настраивается. | Maskeler çimende. Orkestra yine akort yapıyor.
17 | You win this heat: nobody has crossed your line. | 这一轮你赢了：没人冲过你的终点线。 | この回はあなたの勝ち。誰もゴールしていません。 | 이번 판은 당신의 승리. 아무도 결승선을 넘지 못했습니다. | Этот заезд ваш: черту не пересёк никто. | Bu turu sen kazandın: çizgini kimse geçemedi.
]], function(land, english, chinese, ...)
  tales[tonumber(land)].outcome = Texts.Of { english, chinese, Texts.Traditional(chinese), ... }
end)

return { TaleConfig = tales }
