-- Names and descriptions: English, as their rows have it | Japanese | Korean | Russian | Turkish.
-- Between a number and its unit, as in "8 сек.", is a no-break space.

return [[
Shot | 弾 | 탄환 | Выстрел | Atış
Ember Shot | 熾火弾 | 불씨탄 | Пылающий выстрел | Köz Atışı
Frost Shot | 霜弾 | 서리탄 | Морозный выстрел | Ayaz Atışı
Gale Shot | 疾風弾 | 강풍탄 | Шквальный выстрел | Bora Atışı
Sky Volley | 天空連射 | 하늘 연사 | Небесный залп | Gök Salvosu
Raven Shot | 鴉弾 | 까마귀탄 | Вороний выстрел | Kuzgun Atışı
Sunburst | 日輪弾 | 햇살탄 | Вспышка солнца | Güneş Patlaması
Firework | 花火弾 | 불꽃탄 | Петарда | Havai Fişek
Blizzard | 吹雪 | 눈보라 | Метель | Tipi
Cyclone | 旋風 | 회오리 | Циклон | Kasırga
Black Sun | 黒い太陽 | 검은 태양 | Чёрное солнце | Kara Güneş
Spark | 火花 | 불꽃 | Искра | Kıvılcım
Fairy Light | 妖精の光 | 요정의 빛 | Свет феи | Peri Işığı
Fairy Frost | 妖精の霜 | 요정의 서리 | Мороз феи | Peri Ayazı
Fairy Star | 妖精の星 | 요정의 별 | Звезда феи | Peri Yıldızı
Fairy Storm | 妖精の嵐 | 요정의 폭풍 | Буря феи | Peri Fırtınası
Lucky Shot | 幸運の一発 | 행운의 한 발 | Счастливый выстрел | Şanslı Atış
Echo | こだま | 메아리 | Эхо | Yankı
Dark Bolt | 闇の矢 | 어둠의 화살 | Тёмная стрела | Kara Ok
Fireball | 火の玉 | 화염구 | Огненный шар | Ateş Topu
Venom | 毒 | 독 | Яд | Zehir
Ice Shards | 氷片 | 얼음 조각 | Осколки льда | Buz Parçaları
Wall Shield | 城壁シールド | 성벽 보호막 | Щит стены | Sur Kalkanı
Shields the wall from {x} damage for {3} seconds. | {3}秒間、城壁へのダメージを{x}減らす。 | {3}초 동안 성벽이 받는 피해를 {x} 막는다. | В течение {3} сек. стена получает на {x} урона меньше. | Sur {3} sn boyunca {x} daha az hasar görür.
Healing Rain | 癒しの雨 | 치유의 비 | Целебный дождь | Şifalı Yağmur
Heals allies in the area for {x} over 5 seconds. | 範囲内の味方を5秒で{x}回復する。 | 범위 안의 아군을 5초 동안 {x} 치유한다. | Лечит союзников в области на {x} за 5 сек. | Alandaki dostları 5 sn içinde {x} iyileştirir.
Meteor | 隕石 | 유성 | Метеор | Meteor
Strikes for {x}; those around take {2}% of that. | {x}ダメージ。周りにはその{2}%。 | {x} 피해. 주위에는 그 {2}% 피해. | Бьёт на {x}, соседей — на {2}% от этого. | {x} hasar verir, çevredekilere bunun %{2} kadarını.
Lightning | 稲妻 | 번개 | Молния | Şimşek
Strikes for {x} and stuns for {3} seconds. | {x}ダメージを与え、{3}秒気絶させる。 | {x} 피해를 주고 {3}초 기절시킨다. | Бьёт на {x} и оглушает на {3} сек. | {x} hasar verir ve {3} sn sersemletir.
Rescue | 救援 | 구원 | Спасение | Kurtarış
Shields the weakest ally from {x} damage for {3} seconds. | 最も弱い味方を{3}秒間、{x}ダメージまで守る。 | {3}초 동안 가장 약한 아군에게 {x} 보호막을 준다. | Закрывает слабейшего союзника от {x} урона на {3} сек. | En zayıf dostu {3} sn boyunca {x} hasardan korur.
Poison Cloud | 毒雲 | 독구름 | Ядовитое облако | Zehir Bulutu
A cloud that hurts for {x} a second for {3} seconds. | {3}秒間、毎秒{x}ダメージを与える雲。 | {3}초 동안 매초 {x} 피해를 주는 구름. | Облако {3} сек. ранит на {x} в секунду. | {3} sn boyunca saniyede {x} hasar veren bulut.
Curse | 呪い | 저주 | Проклятие | Lanet
Weakens enemies and wears them down by {x} a second. | 敵を弱らせ、毎秒{x}ダメージを与える。 | 적을 약화시키고 매초 {x} 피해를 준다. | Ослабляет врагов и изматывает на {x} в секунду. | Düşmanı zayıflatır, saniyede {x} hasar verir.
Twin Rings | 双子の輪 | 쌍둥이 고리 | Два кольца | İkiz Halkalar
Two rings hit for {x} and slow their targets for {3} seconds. | 2つの輪が{x}ダメージを与え、{3}秒間、動きを遅くする。 | 두 고리가 {x} 피해를 주고 {3}초 동안 느리게 한다. | Бьют на {x} и замедляют на {3} сек. | İki halka {x} hasar verir ve {3} sn yavaşlatır.
War Drums | 戦太鼓 | 전쟁의 북 | Барабаны | Savaş Davulları
Allies in its area hit {x} harder for {3} seconds. | {3}秒間、範囲内の味方の攻撃が{x}上がる。 | {3}초 동안 범위 안 아군의 공격력이 {x} 오른다. | В течение {3} сек. союзники в круге бьют на {x} сильнее. | Alandaki dostlar {3} sn {x} fazla vurur.
Shockwave | 衝撃波 | 충격파 | Ударная волна | Şok Dalgası
Pushes the enemies back and hurts them for {x}. | 敵を押し返し、{x}ダメージを与える。 | 적을 밀어내고 {x} 피해를 준다. | Отталкивает врагов и ранит на {x}. | Düşmanı geri iter ve {x} hasar verir.
Last Hope | 最後の希望 | 마지막 희망 | Луч надежды | Son Umut
Shields the weakest ally for {x} plus half the health he has lost. | 最も弱い味方に、{x}と失った体力の半分のシールド。 | 가장 약한 아군에게 {x}에 잃은 체력 절반을 더한 보호막. | Щит слабейшему: {x} и половина потерянного здоровья. | En zayıf dosta {x}, bir de yitirdiği canın yarısı kadar kalkan.
Cataclysm | 大災厄 | 대재앙 | Катаклизм | Afet
Strikes every enemy for {x}, the frail five times as hard. | 敵全員に{x}ダメージ。弱い者には5倍。 | 모든 적에게 {x} 피해. 약한 적에게는 다섯 배. | Бьёт всех врагов на {x}, слабых — впятеро. | Her düşmana {x} hasar verir, güçsüze beş kat.
Harvest | 収穫 | 수확 | Урожай | Hasat
The card with the longest wait is ready {1} seconds sooner. | 待ち時間が最も長いカードが{1}秒早く使える。 | 대기가 가장 긴 카드가 {1}초 빨리 준비된다. | Карта, которую ждать дольше всех, готова на {1} сек. раньше. | En uzun bekleyen kart {1} sn erken hazır olur.
Cat's Blessing | 猫霊の祝福 | 고양이의 축복 | Дар духа-кота | Ruh Kedisi
Allies in its area hit {x} harder and faster for {3} seconds. | {3}秒間、範囲内の味方の攻撃が{x}上がり、速く打つ。 | {3}초 동안 범위 안 아군의 공격력이 {x} 오르고 공격이 빨라진다. | В течение {3} сек. союзники в круге бьют на {x} сильнее и быстрее. | Alandaki dostlar {3} sn {x} fazla ve daha hızlı vurur.
Wildfire | 野火 | 들불 | Лесной пожар | Yangın
Strikes for {x} and leaves a field that burns for {y} a second. | {x}ダメージ。毎秒{y}ダメージの炎を残す。 | {x} 피해. 남은 불길이 매초 {y} 피해를 준다. | Бьёт на {x} и оставляет огонь: {y} в секунду. | {x} hasar verir ve saniyede {y} yakan bir alan bırakır.
Spring | 泉 | 샘물 | Родник | Pınar
Allies heal {x} over 5 seconds. | 5秒で{x}回復する。 | 5초 동안 아군을 {x} 치유한다. | Лечит на {x} за 5 сек. | 5 sn içinde {x} iyileştirir.
Talisman | お守り | 호신부 | Оберег | Nazarlık
Amulet | 護符 | 부적 | Амулет | Muska
The weakest ally is shielded from {x} damage. | 最も弱い味方を{x}ダメージから守る。 | 가장 약한 아군에게 {x} 보호막을 준다. | Закрывает слабейшего союзника от {x} урона. | En zayıf dostu {x} hasardan korur.
Swift Feet | 俊足 | 날쌘 발 | Быстрые ноги | Çevik Ayaklar
For {3} seconds allies in its area are {2}% quicker and hit {x} harder. | {3}秒間、範囲内の味方が{2}%速くなり、攻撃が{x}上がる。 | {3}초 동안 범위 안의 아군이 {2}% 빨라지고 공격력이 {x} 오른다. | На {3} сек. союзники в круге быстрее на {2}% и бьют сильнее на {x}. | {3} sn boyunca alandaki dostlar %{2} daha hızlı, {x} fazla vurur.
Stun Bolts | 気絶弾 | 기절탄 | Оглушающий залп | Sersemleten Oklar
{2} bolts seek their own targets, strike for {x} and stun for {3} seconds. | {2}本の矢が敵を追い、{x}ダメージを与え、{3}秒気絶させる。 | 화살 {2}개가 적을 쫓아 {x} 피해를 주고 {3}초 기절시킨다. | {2} стрел сами ищут цель, бьют на {x} и оглушают на {3} сек. | {2} ok hedefini bulur, {x} hasar verir ve {3} sn sersemletir.
Brittle | 脆さ | 취약 | Хрупкость | Kırılganlık
For {3} seconds enemies are {x} weaker, and attacks hurt them twice as much. | {3}秒間、敵は攻撃が{x}下がり、攻撃で受けるダメージは2倍。 | {3}초 동안 적의 공격력이 {x} 줄고, 받는 공격 피해가 두 배가 된다. | Враги {3} сек. бьют слабее на {x}, а атаки ранят их вдвойне. | {3} sn boyunca düşman {x} az hasar verir, saldırılardan iki kat hasar alır.
Blood Pact | 血の契約 | 피의 계약 | Кровавый договор | Kan Anlaşması
Allies in its area hit {x} harder and heal for {2}% of their damage. | 範囲内の味方の攻撃が{x}上がり、与えたダメージの{2}%だけ回復する。 | 범위 안 아군의 공격력이 {x} 오르고, 준 피해의 {2}%만큼 회복한다. | Союзники в круге бьют сильнее на {x} и лечатся на {2}% своего урона. | Alandaki dostlar {x} fazla vurur, hasarının %{2} kadarını can olarak alır.
Gust | 突風 | 돌풍 | Порыв | Sert Esinti
Hurts for {x} and blows the enemies back. | {x}ダメージを与え、敵を吹き飛ばす。 | {x} 피해를 주고 적을 날려 보낸다. | Ранит на {x} и сдувает врагов назад. | {x} hasar verir, düşmanı geri savurur.
Battering | 連打 | 연타 | Град ударов | Darbe Yağmuru
Hits enemies near the wall for {x}, {2} times. | 城壁前の敵に{x}ダメージを{2}回与える。 | 성벽 앞의 적을 {2}번 쳐서 매번 {x} 피해를 준다. | {2} раза бьёт врагов у стены на {x}. | Sur önündekilere {2} kez {x} hasar.
Guillotine | 断頭台 | 단두대 | Гильотина | Giyotin
Strikes for {x}; below {2}% health all but bosses fall. | {x}ダメージ。ボス以外は体力{2}%未満で即死。 | {x} 피해. 보스 외에는 체력 {2}% 미만이면 즉사. | Бьёт на {x} и добивает всех ниже {2}% здоровья, кроме боссов. | {x} hasar; canı %{2} altındakini bitirir, boss hariç.
Shackles | 枷 | 족쇄 | Оковы | Pranga
Disarms enemies for up to {3} seconds; the strong break free sooner. | 敵の武器を最大{3}秒封じる。強者は早く逃れる。 | 적을 최대 {3}초 무장 해제한다. 강한 적은 빨리 풀려난다. | Разоружает врагов до {3} сек.; сильные освободятся раньше. | Düşmanı en çok {3} sn silahsız bırakır; güçlüler erken kurtulur.
Anthem | 聖歌 | 찬가 | Гимн | Marş
Allies in its area strike and cast {x} harder. | 範囲内の味方の攻撃と魔力が{x}上がる。 | 범위 안 아군의 공격력과 마력이 {x} 오른다. | Союзники в круге бьют и колдуют на {x} сильнее. | Alandaki dostların saldırısı ve büyüsü {x} artar.
Thorns | 棘 | 가시 | Шипы | Dikenler
Allies in its area hit {x} harder; whoever attacks them is hurt for {y}. | 範囲内の味方の攻撃が{x}上がり、襲う者は{y}ダメージを受ける。 | 범위 안 아군의 공격력이 {x} 오르고, 공격한 적은 {y} 피해를 입는다. | Союзники в круге бьют сильнее на {x}; кто их ударит, получит {y}. | Alandaki dostlar {x} fazla vurur; onlara saldıran {y} hasar alır.
Mist Cloak | 霧の外套 | 안개 망토 | Плащ тумана | Sis Pelerini
{2}% of all arrows miss allies in its area, who also hit {x} harder. | 中の味方には矢の{2}%が当たらず、攻撃が{x}上がる。 | 범위 안의 아군은 화살 {2}%를 피하고 공격력이 {x} 오른다. | {2}% стрел минуют союзников в нём, а сами они бьют сильнее на {x}. | Sisteki dostları okların %{2} kadarı ıskalar; dostlar {x} fazla vurur.
Awakening | 目覚め | 각성 | Пробуждение | Uyanış
Calls a fallen hero back with {x} health. | 倒れた英雄を体力{x}で呼び戻す。 | 쓰러진 영웅을 되살린다. 체력 {x}. | Возвращает павшего героя, даёт ему {x} здоровья. | Düşen bir kahramanı {x} canla geri çağırır.
Ward of Silence | 沈黙の結界 | 침묵의 결계 | Заслон тишины | Sessizlik Mührü
Enemies in its area strike {x} less hard and {2}% slower; near the wall all shots fall. | 中の敵は攻撃が{x}下がり、{2}%遅くなる。矢は城壁の近くで落ちる。 | 범위 안의 적은 공격력 {x}, 공격 속도 {2}% 감소. 성벽 앞 화살은 떨어진다. | Враги в нём бьют слабее на {x} и реже на {2}%, выстрелы падают у стены. | Mühürdeki düşman {x} az hasar verir, %{2} yavaş vurur; atışları sur önünde düşer.
Maelstrom | 大渦 | 소용돌이 | Мальстрём | Anafor
Drags the enemies together for {1} seconds and grinds them. | {1}秒間、敵を引き寄せてすりつぶす。 | {1}초 동안 적을 한데 끌어모아 갈아 버린다. | В течение {1} сек. стягивает врагов вместе и перемалывает их. | {1} sn boyunca düşmanları bir araya çeker ve öğütür.
Reaper | 死神 | 사신 | Жнец | Orakçı
Finishes off everyone with less than {x} health, except bosses. | ボス以外、体力{x}未満を倒す。 | 체력 {x} 미만인 적을 처치한다. 보스는 제외. | Добивает всех ниже {x} здоровья, кроме боссов. | Boss hariç canı {x} altındakiler ölür.
Rally | 結集 | 집결 | Сбор | Toparlanış
Allies in its area are {x} stronger and {2}% faster for {3} seconds. | {3}秒間、範囲内の味方の攻撃が{x}上がり、{2}%速くなる。 | {3}초 동안 범위 안 아군의 공격력이 {x} 오르고 {2}% 빨라진다. | В течение {3} сек. союзники в круге сильнее на {x} и быстрее на {2}%. | {3} sn boyunca alandaki dostların gücü +{x}, hızı +%{2}.
Gathering Call | 集合の合図 | 소집령 | Зов к сбору | Toplanma Çağrısı
Calls all allies to one place, where they hit {x} harder for {3} seconds. | 味方を一か所に呼び、{3}秒間、攻撃を{x}上げる。 | 모든 아군을 한곳에 불러 {3}초 동안 공격력을 {x} 올린다. | Созывает союзников в одно место: {3} сек. они бьют сильнее на {x}. | Dostları bir yere çağırır; {3} sn boyunca {x} fazla vururlar.
Battleground | 戦場 | 싸움터 | Поле брани | Savaş Alanı
Strikes enemies for {x}; allies who stand there hit {y} harder. | 敵に{x}ダメージ。そこに立つ味方は攻撃が{y}上がる。 | 적에게 {x} 피해. 그곳에 선 아군은 공격력이 {y} 오른다. | Бьёт врагов на {x}; союзники, стоящие там, бьют сильнее на {y}. | Düşmana {x} hasar verir; orada duran dostlar {y} fazla vurur.
Chain of Fate | 運命の鎖 | 운명의 사슬 | Цепь судьбы | Kader Zinciri
{2}% of what hurts one of the chained hurts the others, too; if one falls, they lose {x}. | 敵1体が受けたダメージの{2}%を他の敵も受ける。倒れれば他の敵に{x}。 | 묶인 적이 받는 피해의 {2}%를 나머지도 받는다. 하나가 쓰러지면 나머지에게 {x} 피해. | {2}% урона одному из скованных ранит и других; падёт один — они теряют {x}. | Zincirlilerden birinin yarasının %{2} kadarı ötekileri de yaralar; biri düşerse onlar {x} can yitirir.
Sandstorm | 砂嵐 | 모래폭풍 | Песчаная буря | Kum Fırtınası
Enemies in its area are slow and weak and lose {x} a second. | 中の敵は遅く弱く、毎秒体力を{x}失う。 | 범위 안의 적은 느리고 약해지며 매초 {x} 피해를 입는다. | Враги в ней вялы, слабы и теряют {x} в секунду. | İçinde düşman yavaşlar, zayıflar, saniyede {x} can yitirir.
Sleep of Healing | 癒しの眠り | 치유의 잠 | Целебный сон | Şifa Uykusu
The weakest ally rests and heals {x} a second. | 最も弱い味方が休み、毎秒{x}回復する。 | 가장 약한 아군이 쉬며 매초 {x} 회복한다. | Слабейший союзник спит и лечится на {x} в секунду. | En zayıf dost dinlenir, saniyede {x} iyileşir.
Star Fall | 星降り | 별똥별 | Звездопад | Yıldız Yağmuru
{2} stars strike and burn for {x} each. | {2}個の星が落ち、それぞれ{x}ダメージ、同じだけ焼く。 | 별 {2}개가 각각 {x} 피해를 주고 그만큼 태운다. | Падают {2} звёзд, каждая бьёт и жжёт на {x}. | {2} yıldız, her biri {x} hasar ve {x} yanma.
Tidal Push | 高潮 | 밀물 | Напор прилива | Gelgit İtişi
Pushes enemies back, hurting for {x}; those who stand firm suffer double. | 敵を押し返して{x}ダメージ。踏みとどまる者には2倍。 | 적을 밀어내며 {x} 피해. 버티는 적에게는 두 배. | Отталкивает врагов и бьёт на {x}; кто устоит, получит вдвое. | Düşmanı iter ve {x} hasar verir; direnen iki katını yer.
Commander's Pride | 指揮官の誇り | 지휘관의 긍지 | Честь командира | Komutan Gururu
The commander and all allies are {1}% stronger. | 指揮官と味方全員が{1}%強くなる。 | 지휘관과 모든 아군이 {1}% 강해진다. | Командир и все союзники сильнее на {1}%. | Komutan ve tüm dostlar %{1} daha güçlü.
Enchanted Shots | 魔弾 | 마법 탄환 | Волшебные пули | Büyülü Mermiler
Each shot of the gun strikes for {x} more and slows. | 銃の一発ごとに{x}の追加ダメージを与え、動きを遅くする。 | 총을 쏠 때마다 {x} 피해를 더 주고 느리게 한다. | Каждый выстрел ружья бьёт ещё на {x} и замедляет. | Silahın her atışı {x} fazla hasar verir ve yavaşlatır.
Taunting Statue | 挑発の像 | 도발의 조각상 | Дразнящая статуя | Kışkırtan Heykel
Strikes for {x}; a statue with {y} health draws the enemies' blows. | {x}ダメージを与え、体力{y}の像が敵の攻撃を引きつける。 | {x} 피해. 체력 {y}의 조각상이 적의 공격을 유인한다. | Бьёт на {x}; статуя (здоровье {y}) отвлекает удары врагов. | {x} hasar verir; canı {y} olan heykel düşman darbelerini çeker.
Inner Fire | 内なる炎 | 내면의 불꽃 | Внутренний огонь | İçteki Ateş
Time Bomb | 時限爆弾 | 시한폭탄 | Часовая бомба | Saatli Bomba
Bursts for {x} after a moment, and burns as much a second for {3} seconds. | 少し後に{x}ダメージの爆発。さらに{3}秒、毎秒同じだけ燃える。 | 잠시 뒤 터져 {x} 피해. {3}초 동안 매초 그만큼 태운다. | Чуть погодя взрыв на {x}, и ещё {3} сек. жжёт на столько же в секунду. | Az sonra {x} hasarla patlar, {3} sn boyunca saniyede o kadar yakar.
Impact | 衝突 | 충돌 | Столкновение | Çarpışma
{x} damage in the middle, less farther out; throws enemies into the air. | 中心に{x}ダメージ、外ほど弱い。敵を打ち上げる。 | 중심에 {x} 피해, 멀수록 약하다. 적을 띄워 올린다. | {x} урона в центре, дальше меньше; подбрасывает врагов. | Ortada {x} hasar, uzakta az; düşmanı havaya fırlatır.
Purge | 浄化 | 정화 | Очищение | Arındırma
Cleanses allies in its area and heals them for {x}; weaker enemies lose their blessings. | 範囲内の味方を清めて{x}回復し、弱い敵の加護を消す。 | 범위 안의 아군을 정화하고 {x} 치유하며, 약한 적의 축복을 없앤다. | Очищает союзников в круге и лечит на {x}; слабые враги теряют усиления. | Alandaki dostları arındırır, {x} iyileştirir; zayıf düşman kutsamalarını yitirir.
Sharp Eyes | 鋭い眼光 | 날카로운 눈 | Острый глаз | Keskin Bakış
Allies in its area hit {x} harder and {2}% faster for {3} seconds. | {3}秒間、範囲内の味方の攻撃が{x}上がり、{2}%速くなる。 | {3}초 동안 범위 안 아군의 공격력이 {x}, 공격 속도가 {2}% 오른다. | В течение {3} сек. союзники в круге бьют сильнее на {x} и чаще на {2}%. | {3} sn boyunca alandaki dostlar {x} fazla, %{2} daha hızlı vurur.
Overdrive | 猛連射 | 과부하 | Форсаж | Tam Gaz
{3} seconds of burst and {x} more attack. | {3}秒のバースト、攻撃+{x}。 | {3}초 버스트, 공격력 {x} 증가. | Беглый огонь на {3} сек. и на {x} больше атаки. | {3} sn seri atış ve {x} fazla saldırı.
Ram | 破城槌 | 충각 | Таран | Koçbaşı Darbesi
A blow from the wall hurts all near it for {x}, shoves them back and slows them. | 城壁から{x}ダメージの一撃。近くの敵を押し返して動きを遅くする。 | 성벽 가까이의 모든 적에게 {x} 피해를 주고, 밀치며 느리게 한다. | Стена бьёт всех рядом на {x}, отбрасывает и замедляет. | Surdan {x} hasarlı bir darbe yakındakileri iter ve yavaşlatır.
Sorcerer's Thirst | 魔術師の渇き | 마술사의 갈증 | Жажда колдуна | Büyü Açlığı
Allies in its area hit {x} harder and heal for {2}% of their magic damage. | 範囲内の味方の攻撃が{x}上がり、与えた魔法ダメージの{2}%だけ回復する。 | 범위 안 아군의 공격력이 {x} 오르고, 준 마법 피해의 {2}%만큼 회복한다. | Союзники в круге бьют сильнее на {x} и лечатся на {2}% своего урона магией. | Alandaki dostlar {x} fazla vurur, büyü hasarının %{2} kadarını can olarak alır.
Second Wind | 再起の風 | 되찾은 기운 | Второе дыхание | İkinci Soluk
The heroes' skills are ready {1} seconds sooner. | 英雄のスキルが{1}秒早く使える。 | 영웅의 스킬이 {1}초 빨리 준비된다. | Умения героев готовы на {1} сек. раньше. | Kahraman becerileri {1} sn erken hazır olur.
Halo | 光輪 | 후광 | Нимб | Hale
Every second allies heal for {x} and enemies burn for {y}. | 毎秒、味方を{x}回復し、敵に{y}ダメージ。 | 매초 아군을 {x} 치유하고 적을 {y} 태운다. | Каждую секунду лечит союзников на {x} и жжёт врагов на {y}. | Her saniye dostu {x} iyileştirir, düşmanı {y} yakar.
Spell Guard | 魔法の守り | 마법 수호 | Защита от чар | Büyü Muhafızı
Magic hurts allies {x} less. | 味方の受ける魔法ダメージが{x}減る。 | 아군이 받는 마법 피해가 {x} 줄어든다. | Магия ранит союзников на {x} меньше. | Dostlar büyüden {x} daha az hasar alır.
Crystal Wall | 水晶の城壁 | 수정 성벽 | Алмазная стена | Kristal Sur
A shield takes {x} damage for the wall. If it holds, your side is healed for {y}. | 城壁へのダメージを{x}減らす。シールドが残れば全員{y}回復。 | 성벽에 {x} 보호막을 준다. 끝까지 버티면 모두 {y} 치유된다. | Щит стены держит {x} урона. Уцелеет — лечит своих на {y}. | Sur {x} kalkan alır. Kalkan dayanırsa herkes {y} iyileşir.
Blinding Dust | 目くらまし | 눈 가리는 먼지 | Слепящая пыль | Kör Edici Toz
Throws a cloud: all enemies it hits strike {2}% less hard for {3} seconds. | 粉をまく。当たった敵は{3}秒間、攻撃が{2}%下がる。 | 구름을 던진다. 맞은 적은 {3}초 동안 공격력이 {2}% 떨어진다. | Бросает облако: задетые враги {3} сек. бьют слабее на {2}%. | Bir bulut atar: değdiği düşmanlar {3} sn %{2} daha zayıf vurur.
Plague | 疫病 | 역병 | Чума | Veba
All enemies lose {x} over {3} seconds. | 敵全員が{3}秒で体力を{x}失う。 | 모든 적이 {3}초에 걸쳐 {x} 피해를 입는다. | Все враги теряют {x} за {3} сек. | Tüm düşmanlar {3} sn içinde {x} can yitirir.
Glass Skin | 硝子の肌 | 유리 피부 | Стеклянная кожа | Cam Deri
Damage to your side: {1}% for {2} seconds, but any hit on it can be critical. | {2}秒間、味方の受けるダメージ{1}%。ただし、敵のどの一撃も会心になりうる。 | {2}초 동안 아군이 받는 피해 {1}%. 대신 모든 공격이 치명타가 될 수 있다. | Союзники {2} сек. получают {1}% урона, но любой удар по ним может стать критическим. | {2} sn boyunca senin tarafın yarı hasar alır, ama yediği her vuruş kritik olabilir.
Commander's Bolt | 指揮官の矢 | 지휘관의 화살 | Стрела командира | Komutanın Oku
A bolt that strikes twice for {x}. | {x}ダメージを2回与える矢。 | {x} 피해를 두 번 주는 화살. | Стрела, бьющая дважды на {x}. | İki kez {x} hasar veren bir ok.
Just Deserts | 因果応報 | 인과응보 | По заслугам | Oh Olsun
{2} strikes of {x}, always on those struck least. | {x}ダメージを{2}回、最も打たれていない敵に与える。 | {x} 피해를 {2}번, 늘 가장 덜 맞은 적에게 준다. | {2} ударов по {x} — тем, кого били реже всех. | Hep en az vurulana {x} hasarlı {2} vuruş.
Fireworks | 花火 | 불꽃놀이 | Фейерверк | Havai Fişekler
Bursts on the first enemy it touches for {x}, on those around for {2}% of that, and disarms them. | 最初に触れた敵で爆発し{x}ダメージ、周りにその{2}%。武器も封じる。 | 처음 닿은 적에게 터져 {x}, 주위에 그 {2}% 피해를 주고 무장 해제한다. | Взрывается о первого врага на {x}, соседям — {2}% от этого, и всех разоружает. | İlk değdiği düşmanda patlar: {x} hasar, çevresine bunun %{2} kadarı; silahsız bırakır.
Jade Sceptre | 如意 | 옥여의 | Нефритовый жезл | Yeşim Asa
Allies in its area strike and cast {2}% better. | 範囲内の味方の攻撃と魔力が{2}%増す。 | 범위 안 아군의 공격력과 마력이 {2}% 오른다. | Атака и магия союзников в круге: +{2}%. | Alandaki dostların saldırısı ve büyüsü +%{2}.
Guard of Waves | 波の守り | 파도의 수호 | Страж волн | Dalga Muhafızı
Pushes enemies out and strikes at its edge, each time for {x}; stops shots. | 敵を押し出して{x}ダメージ。矢を止め、縁を越える者も同じく打つ。 | 모두 밀어내며 {x} 피해. 화살을 막고, 경계를 넘는 적도 같은 피해를 입는다. | Выталкивает врагов с уроном {x}, не пускает выстрелы и так же бьёт входящих. | Düşmanı {x} hasarla iter, atışları durdurur, kenarını geçene aynı hasarı verir.
Fairy Trail | 妖精の道 | 요정의 길 | Тропа фей | Peri İzi
Strikes for {x} after a moment. | 少し後に{x}ダメージ。 | 잠시 뒤 {x} 피해. | Чуть погодя бьёт на {x}. | Az sonra {x} hasar verir.
Moonfall | 月落とし | 떨어지는 달 | Лунопад | Ay Düşüşü
The strongest enemy is struck for {x}, the others for {2}% of that. | 最強の敵に{x}ダメージ、他の敵にはその{2}%。 | 가장 강한 적에게 {x} 피해, 나머지에게 그 {2}%. | Бьёт сильнейшего врага на {x}, остальных — на {2}% от этого. | En güçlü düşmana {x} hasar, ötekilere %{2} kadarı.
Haste | 加速 | 가속 | Спешка | Çabukluk
Every card is ready {1} seconds sooner. | すべてのカードが{1}秒早く使える。 | 모든 카드가 {1}초 빨리 준비된다. | Все карты готовы на {1} сек. раньше. | Her kart {1} sn erken hazır olur.
World's End | 世界の終わり | 세계의 끝 | Конец света | Dünyanın Sonu
Strikes for {x}, and after {3} seconds for twice as much. | {x}ダメージ。{3}秒後にその2倍。 | {x} 피해. {3}초 뒤 두 배로 한 번 더. | Бьёт на {x}, а через {3} сек. вдвое сильнее. | {x} hasar verir, {3} sn sonra iki katı.
Judgement | 審判 | 심판 | Суд | Yargı
{x} damage, but never more than {2}% of an enemy's health. | {x}ダメージ。ただし体力の{2}%が上限。 | {x} 피해. 단, 체력의 {2}%까지만. | {x} урона, но не больше {2}% здоровья врага. | {x} hasar, ama düşmanın canının en çok %{2} kadarı.
Mirror Wall | 鏡の城壁 | 거울 성벽 | Стена зеркал | Ayna Sur
For {3} seconds nothing hurts the wall, and it returns every blow, up to {x}. | {3}秒間、城壁は傷つかず、攻撃を{x}まで返す。 | {3}초 동안 성벽이 피해를 입지 않고 공격을 {x}까지 되돌린다. | Стена {3} сек. неуязвима и возвращает каждый удар, до {x}. | {3} sn boyunca sur hasar almaz, her darbeyi geri verir, en çok {x}.
Strength of Many | 多勢の力 | 다수의 힘 | Сила многих | Çokluğun Gücü
Shields allies in its area from {x} damage. | 範囲内の味方を{x}ダメージから守る。 | 범위 안의 아군에게 {x} 보호막을 준다. | Закрывает союзников в круге от {x} урона. | Alandaki dostları {x} hasardan korur.
Line of Fire | 火の線 | 불의 장벽 | Огненная черта | Ateş Hattı
A burning line stops shots; whoever crosses it is struck for {x} and stunned. | 戦場を横切る炎が矢を止め、越える者に{x}ダメージと気絶。 | 전장을 가르는 불길이 화살을 막고, 넘는 적에게 {x} 피해를 주고 기절시킨다. | Не пускает выстрелы; кто её перейдёт, получит {x} урона и оглушение. | Alanı keser, atışları durdurur; geçen {x} hasar alır ve sersemler.
Bastion | 砦 | 요새 | Бастион | Tabya
The wall is whole again, with a shield of {x}; the commander is {2}% stronger. | 城壁が全快し{x}のシールドを得る。指揮官は{2}%強くなる。 | 성벽이 완전히 회복되고 {x} 보호막을 얻는다. 지휘관은 {2}% 강해진다. | Стена снова цела, со щитом в {x}; командир сильнее на {2}%. | Sur yeniden sapasağlam, {x} kalkanlı; komutan %{2} daha güçlü.
Wrath | 憤怒 | 분노 | Гнев | Gazap
Thunderstorm | 雷雨 | 뇌우 | Гроза | Şimşek Fırtınası
Bolts of {x} that leap on to {2} more enemies each. | {x}ダメージの稲妻が、それぞれさらに{2}体へ飛ぶ。 | {x} 피해의 번개가 적 {2}명에게 더 튄다. | Молнии на {x} перескакивают ещё на {2} врагов. | Her biri {2} düşmana daha sıçrayan {x} hasarlı şimşekler.
Miracle | 奇跡 | 기적 | Чудо | Mucize
The weakest ally is whole again, and {x} stronger for {3} seconds. | 最も弱った味方が全快し、{3}秒間、攻撃が{x}上がる。 | 가장 약한 아군이 완전히 회복되고 {3}초 동안 공격력이 {x} 오른다. | Слабейший союзник снова здоров и на {3} сек. сильнее на {x}. | En zayıf dost yeniden sapasağlam, {3} sn gücü +{x}.
Defiance | 不退転 | 불굴 | Стойкость | Direnç
No ally falls for {3} seconds; then all are healed for {x}. | {3}秒間、味方は倒れない。その後、全員{x}回復。 | {3}초 동안 아군이 쓰러지지 않고, 그 뒤 모두 {x} 치유된다. | В течение {3} сек. союзники не падут; затем все лечатся на {x}. | {3} sn boyunca dostlar düşmez; sonra hepsi {x} iyileşir.
Crushing Blow | 粉砕 | 분쇄 | Тяжёлый удар | Ezici Darbe
Strikes for {x} and stuns; bosses recover sooner. | {x}ダメージを与え、気絶させる。ボスは早く覚める。 | {x} 피해를 주고 기절시킨다. 보스는 빨리 깨어난다. | Бьёт на {x} и оглушает; боссы очнутся раньше. | {x} hasar verir ve sersemletir; bosslar erken toparlanır.
Return | 回帰 | 귀환 | Возвращение | Dönüş
Mana comes back, and the card with the longest wait is ready. | マナが戻り、待ち時間が最も長いカードがすぐ使える。 | 마나가 돌아오고, 대기가 가장 긴 카드가 준비된다. | Мана возвращается, и карта, которую ждать дольше всех, готова. | Mana geri gelir, en uzun bekleyen kart hazır olur.
Dragon Fire | 竜の炎 | 용의 불 | Огонь дракона | Ejder Ateşi
A ring of fire burns for {x} a second; whoever leaves it is struck twice as hard and stunned. | 炎の輪が毎秒{x}ダメージ。出る者には2倍と気絶。 | 불의 고리가 매초 {x} 피해를 준다. 나가는 적은 두 배로 맞고 기절한다. | Кольцо огня жжёт на {x} в секунду; кто выйдет, получит вдвое больше и оглушение. | Ateş çemberi saniyede {x} yakar; çıkan iki katını yer ve sersemler.
Foresight | 先見 | 선견지명 | Предвидение | Öngörü
The next card is {1}% stronger, and the boss {2}% nearer. | 次のカードを{1}%強化し、ボス出現を{2}%早める。 | 다음 카드가 {1}% 강해지고, 보스에게 {2}% 더 다가간다. | Следующая карта сильнее на {1}%, а до босса ближе на {2}%. | Sonraki kart %{1} daha güçlü, bossa yol %{2} daha kısa.
Procession | 行列 | 행렬 | Шествие | Ruhlar Alayı
All the fallen stand again with {x} health. | 倒れた味方が皆、体力{x}で立ち上がる。 | 쓰러진 아군이 모두 다시 일어선다. 체력 {x}. | Все павшие снова встают, здоровье {x}. | Düşenlerin hepsi {x} canla yeniden kalkar.
Six Curses | 六つの呪い | 여섯 저주 | Шесть проклятий | Altı Lanet
Six curses, each for {2}% of the victim's health, {x} at most. | 6つの呪い。それぞれ体力の{2}%、最大{x}ダメージ。 | 여섯 저주가 각각 체력의 {2}%, 최대 {x} 피해를 준다. | Каждое — на {2}% здоровья жертвы, не больше {x}. | Her biri kurbanın canından %{2} alır, en çok {x}.
Runic Ward | ルーンの結界 | 룬 결계 | Рунный щит | Rünlü Mühür
For {3} seconds allies are {1}% stronger, and magic hurts them {y} less. | {3}秒間、味方が{1}%強くなり、受ける魔法ダメージが{y}減る。 | {3}초 동안 아군이 {1}% 강해지고, 받는 마법 피해가 {y} 줄어든다. | На {3} сек. союзники сильнее на {1}%, а магия ранит их на {y} меньше. | {3} sn boyunca dostlar %{1} daha güçlü; büyüden {y} daha az hasar alırlar.
Flood | 大氾濫 | 홍수 | Потоп | Sel
Washes the whole enemy side back and strikes for {x}. | 敵全体を押し流し、{x}ダメージを与える。 | 모든 적을 밀어내고 {x} 피해를 준다. | Смывает всех врагов назад и бьёт на {x}. | Bütün düşman tarafını geri süpürür ve {x} hasar verir.
Burning Fury | 燃える怒り | 타오르는 분노 | Пылающая ярость | Yanan Öfke
Begin a burst with it: to the end of the battle the gun has {x} more attack and burns its targets. | バーストはこれで開始。戦闘中ずっと銃の攻撃+{x}、的を燃やす。 | 이것으로 버스트를 시작하면 전투 내내 총의 공격력이 {x} 증가하고 표적을 태운다. | Начните с неё беглый огонь: до конца боя у ружья на {x} больше атаки, и оно жжёт цели. | Seri atışı bununla başlat: savaş boyu silah {x} fazla saldırı kazanır, hedefini yakar.
Eight Thunders | 八雷 | 여덟 천둥 | Восемь громов | Sekiz Yıldırım
Eight strikes of {x} on random enemies, who become {2}% weaker. | 8つの雷がランダムに敵を打ち、{x}ダメージを与えて{2}%弱める。 | 번개 여덟 줄기가 무작위 적에게 {x} 피해를 주고 {2}% 약화시킨다. | Восемь ударов на {x} по случайным врагам; ослабляют на {2}%. | Rastgele düşmana {x} hasarlı sekiz vuruş; %{2} zayıflatır.
Medusa's Gaze | メデューサの瞳 | 메두사의 시선 | Взгляд Медузы | Medusa Bakışı
Strikes enemies for {x} and turns them to stone for {3} seconds; bosses only get {2}% weaker. | 敵に{x}ダメージを与え{3}秒石にする。ボスは{2}%弱まるだけ。 | 적에게 {x} 피해를 주고 {3}초 돌로 만든다. 보스는 {2}% 약해질 뿐이다. | Бьёт врагов на {x} и обращает в камень на {3} сек.; боссы лишь слабеют на {2}%. | Düşmana {x} hasar verir, {3} sn taşa çevirir; boss yalnız %{2} zayıflar.
Seven Lucky Gifts | 七福の贈り物 | 칠복의 선물 | Семь даров удачи | Yedi Armağan
Every ally gets one of four blessings for {3} seconds. | 味方それぞれが4つの加護のどれかを{3}秒間得る。 | 아군마다 네 축복 중 하나를 {3}초 동안 얻는다. | Каждый союзник получает одно из четырёх благословений на {3} сек. | Her dost {3} sn dört kutsamadan birini alır.
Lantern Night | 灯籠の夜 | 등불의 밤 | Ночь фонарей | Fener Gecesi
Heals allies and burns enemies for {x}. | 味方を{x}回復し、敵に{x}ダメージ。 | 아군을 {x} 치유하고 적에게 {x} 화상을 입힌다. | Лечит союзников и жжёт врагов на {x}. | Dostu {x} iyileştirir, düşmanı {x} yakar.
Last Stand | 背水の陣 | 최후의 저항 | Последний рубеж | Son Direniş
For {3} seconds allies can't fall, and the more they are hurt, the harder they hit, up to {x}. Then they are whole again. | {3}秒間、味方は倒れず、傷つくほど攻撃が上がる。最大{x}。終わると全快する。 | {3}초 동안 아군이 쓰러지지 않고, 다칠수록 공격력이 오른다. 최대 {x}. 끝나면 완전히 회복된다. | Союзники {3} сек. не падут и бьют тем сильнее, чем больше ранены: до {x}. Потом они снова здоровы. | {3} sn dostlar düşmez, yaralandıkça en çok {x} fazla vurur. Sonra sapasağlam olurlar.
Second Chance | 二度目の機会 | 두 번째 기회 | Второй шанс | İkinci Şans
Heroes in its area have all skills ready; whoever falls within {3} seconds fights on as a ghost. | 範囲内の英雄は全スキルがすぐ使える。{3}秒以内に倒れた者は霊となって戦う。 | 범위 안 영웅의 스킬이 모두 준비된다. {3}초 안에 쓰러지면 유령으로 싸운다. | Умения героев в круге готовы; кто падёт за {3} сек., бьётся призраком. | Etki alanındaki kahramanların becerisi hazır; {3} sn içinde düşen, hayalet olup savaşır.
Break the Ranks | 破軍 | 진형 돌파 | Прорыв строя | Safları Yar
Three blows of {x} that leave enemies {2}% weaker. | {x}ダメージを3回与え、敵を{2}%弱める。 | {x} 피해를 세 번 주고 적을 {2}% 약화시킨다. | Три удара по {x} ослабляют врагов на {2}%. | {x} hasarlı üç darbe düşmanı %{2} daha zayıf bırakır.
Rewind | 巻き戻し | 되감기 | Перемотка | Geri Sar
Allies are whole again, with all skills ready; enemies lose {x} and their blessings. | 味方は全快し、全スキルがすぐ使える。敵は体力{x}と加護を失う。 | 아군이 완전히 회복되고 스킬이 준비된다. 적은 체력을 {x} 잃고 축복도 사라진다. | Союзники снова здоровы, все умения готовы; враги теряют {x} и усиления. | Dostlar sapasağlam, becerileri hazır; düşman {x} can ve kutsamalarını yitirir.
Guardian | 守護者 | 수호자 | Страж | Koruyucu
Calls a guardian for {3} seconds, who strikes for {x} and heals your side for {2}% of that. | {3}秒間、守護者を呼ぶ。{x}ダメージを与え、その{2}%で味方を癒す。 | {3}초 동안 수호자를 부른다. {x} 피해를 주고 그 {2}%만큼 모두를 치유한다. | На {3} сек. зовёт стража: бьёт на {x} и лечит союзников на {2}% от этого. | {3} sn boyunca bir koruyucu çağırır; {x} hasar verir, bunun %{2} kadarıyla tarafını iyileştirir.
Sacred Grove | 聖なる森 | 성스러운 숲 | Священная роща | Kutsal Koru
Allies in its area dodge {2}% more; one enemy after the other is struck for {x}. | 中の味方は{2}%多くかわし、敵は次々に{x}ダメージを受ける。 | 범위 안의 아군은 {2}% 더 피하고, 적은 차례로 {x} 피해를 입는다. | Союзники в ней уворачиваются на {2}% чаще; враги по одному получают {x}. | İçindeki dostlar %{2} daha çok kaçınır; düşmanlar sırayla {x} hasar alır.
Whirlpool | 大渦巻 | 큰 소용돌이 | Водоворот | Girdap
Drags enemies in for {x} a second and ends with a blow of {y}. | 敵を引き込み毎秒{x}ダメージ、最後に{y}ダメージの一撃。 | 적을 끌어들여 매초 {x}, 마지막에 {y} 피해. | Затягивает врагов, раня на {x} в секунду, и в конце бьёт на {y}. | Düşmanı saniyede {x} hasarla içine çeker, {y} hasarla biter.
Flow | 流れ | 흐름 | Поток | Akış
The next card is {1}% stronger and, played at once, free. | 次のカードは{1}%強く、すぐ使えばマナもいらない。 | 다음 카드는 {1}% 강해지고 바로 쓰면 마나가 들지 않는다. | Следующая карта сильнее на {1}%, а сыгранная сразу — бесплатна. | Sonraki kart %{1} daha güçlü ve hemen oynanırsa bedava.
Seal | 封印 | 봉인 | Печать | Mühür
Each magic hit on whomever it marks hurts {x} more for {3} seconds. | 印をつけた敵は{3}秒間、受ける魔法ダメージが{x}増える。 | 표식이 남은 적은 {3}초 동안 마법에 맞을 때마다 {x} 피해를 더 입는다. | На {3} сек. каждый удар магии ранит помеченного сильнее на {x}. | {3} sn boyunca işaretlenene her büyü vuruşu {x} fazla hasar verir.
War Banner | 軍旗 | 전쟁 깃발 | Боевое знамя | Savaş Sancağı
Commander and heroes are {x} stronger for {3} seconds; spare mana adds to it. | {3}秒間、指揮官と英雄の攻撃が{x}上がる。余ったマナでさらに。 | {3}초 동안 지휘관과 영웅의 공격력이 {x} 오른다. 남는 마나만큼 더 오른다. | На {3} сек. командир и герои сильнее на {x}, а с лишней маной — ещё больше. | {3} sn boyunca komutan ve kahramanların gücü +{x}; artan mana buna eklenir.
Soul Arrows | 魂の矢 | 영혼의 화살 | Стрелы души | Ruh Okları
Seven arrows, each for {2}% of a victim's health, {x} at most; each hit gives mana back. | 7本の矢が各々体力の{2}%、最大{x}ダメージ。当たるたびマナが戻る。 | 화살 일곱 개가 각각 체력의 {2}%, 최대 {x} 피해. 맞힐 때마다 마나가 돌아온다. | Семь стрел, каждая на {2}% здоровья, не больше {x}; попадания возвращают ману. | Yedi ok; her biri kurbanın canından %{2} alır, en çok {x}; isabet mana getirir.
Severed Worlds | 断たれた世界 | 끊어진 세계 | Разделённые миры | Ayrılmış Dünyalar
For {3} seconds ghosts fight on without end, and nobody else becomes one. | {3}秒間、霊は戦い続け、他の者は霊になれない。 | {3}초 동안 유령은 계속 싸우고, 새로 유령이 되는 자는 없다. | Призраки {3} сек. не исчезают, а новые не появляются. | {3} sn boyunca hayaletler durmadan dövüşür, kimse yeni hayalet olamaz.
Final Verdict | 最後の審判 | 최종 판결 | Приговор | Son Hüküm
Finishes off up to {2} enemies with less than {x} health; they stay down. | 体力{x}未満の敵を{2}体まで倒し、蘇らせない。 | 체력 {x} 미만인 적을 {2}명까지 처치한다. 부활 불가. | Добивает до {2} врагов со здоровьем ниже {x}, и уже насовсем. | Canı {x} altındaki en çok {2} düşmanı bitirir; bir daha kalkamazlar.
Life Link | 命の絆 | 생명의 고리 | Связь жизней | Yaşam Bağı
For {3} seconds wall and heroes share every wound and heal {x} a second. | {3}秒間、城壁と英雄が傷を分け合い、毎秒{x}回復。 | {3}초 동안 성벽과 영웅이 피해를 나누고 매초 {x} 회복한다. | Стена и герои {3} сек. делят каждую рану и лечатся на {x} в секунду. | {3} sn boyunca sur ve kahramanlar her yarayı paylaşır, saniyede {x} iyileşir.
Chariot | 戦車 | 전차 | Колесница | Savaş Arabası
Runs enemies over for {x} and crashes into the first who won't budge, twice as hard. | 敵を轢いて{x}ダメージ。押せない敵には2倍でぶつかる。 | 적을 치고 지나가며 {x} 피해. 버티는 첫 적은 두 배로 들이받는다. | Давит врагов на {x} и вдвое сильнее врезается в первого, кто устоит. | Düşmanı {x} hasarla ezer, ilk direnene iki kat sert çarpar.
Night of the Dead | 死者の夜 | 망자의 밤 | Ночь мёртвых | Ölüler Gecesi
The fallen rise as ghosts for {3} seconds. | 倒れた味方が{3}秒間、霊として立ち上がる。 | 쓰러진 아군이 {3}초 동안 유령으로 일어난다. | Павшие восстают призраками на {3} сек. | Düşenler {3} sn hayalet olarak kalkar.
Swarm | 群れ | 벌레 떼 | Рой | Sürü
A swarm that bites for {x}, each time {2}% harder. | {x}ダメージで噛みつき、そのたび{2}%強くなる虫の群れ。 | {x} 피해로 물며, 물 때마다 {2}% 세지는 벌레 떼. | Кусает на {x}, с каждым разом сильнее на {2}%. | {x} hasarla ısıran, her seferinde %{2} sertleşen sürü.
Net of Stars | 星の網 | 별의 그물 | Звёздная сеть | Yıldız Ağı
Catches {2} shots or enemies, and then bursts for {x}. | 矢や敵を{2}つまで捕らえ、爆ぜて{x}ダメージ。 | 화살이나 적을 {2}번 잡은 뒤 터져 {x} 피해를 준다. | Ловит {2} выстрелов или врагов и взрывается на {x}. | {2} atış ya da düşman yakalar, sonra {x} hasarla patlar.
Sanctum | 聖域 | 성역 | Святилище | Mabet
Nobody sees allies in its area, and they strike and cast {x} harder. | 中の味方は誰にも見えず、攻撃と魔力が{x}上がる。 | 범위 안의 아군은 보이지 않으며, 공격력과 마력이 {x} 오른다. | Союзников в нём никто не видит, а бьют и колдуют они сильнее на {x}. | İçindeki dostları kimse görmez; saldırı ve büyüleri {x} artar.
Echoing Thunder | こだまする雷 | 메아리 천둥 | Эхо грома | Yankılanan Gök
Strikes for {x}. If it hits, it is ready again at once. | {x}ダメージ。当たればすぐまた使える。 | {x} 피해. 맞히면 다시 준비된다. | {x} урона; попав, карта снова готова. | {x} hasar verir, isabet ederse yeniden hazır olur.
Renewing Wall | 甦る城壁 | 되살아나는 성벽 | Новая стена | Yenilenen Sur
A shield of {x} for the wall grows {3} times by {2}%; this card costs twice as much from then on. | 城壁に{x}のシールド。{3}回{2}%ずつ育つ。以後このカードの消費は2倍。 | 성벽에 {x} 보호막. {2}%씩 {3}번 커진다. 이후 이 카드의 비용은 두 배. | Щит стены в {x} растёт {3} раза на {2}%; потом карта стоит вдвое дороже. | Surun {x} kalkanı {3} kez %{2} büyür; sonra bu kart iki kat pahalı.
Three Tides | 三つの潮 | 세 번의 밀물 | Три прилива | Üç Gelgit
Three waves of {x}, each reaching farther. | {x}ダメージの波が3回、回ごとに遠くへ届く。 | 파도 셋이 갈수록 멀리 가며 각각 {x} 피해를 준다. | Три волны по {x}, каждая дальше прежней. | {x} hasarlı üç dalga, her biri daha uzağa.
Drifting Storm | さまよう嵐 | 떠도는 폭풍 | Бродячая буря | Gezen Fırtına
A storm drifts to the nearest enemy and strikes {2} times a second for {x}. | 最も近い敵へ漂う嵐が、毎秒{2}回{x}ダメージを与える。 | 폭풍이 가장 가까운 적에게 떠가며 매초 {2}번 {x} 피해를 준다. | Буря плывёт к ближайшему врагу и бьёт {2} раза в секунду на {x}. | Fırtına en yakın düşmana sürüklenir, saniyede {2} kez {x} hasar verir.
Guardian's Sword | 守護者の剣 | 수호자의 검 | Меч стража | Koruyucu Kılıç
Strikes for {x}; near it magic hurts allies {2}% less, and theirs is {2}% stronger. | {x}ダメージ。近くの味方は受ける魔法が{2}%弱まり、自分の魔法は{2}%強い。 | {x} 피해. 곁의 아군은 마법 피해를 {2}% 덜 받고 마력이 {2}% 오른다. | Бьёт на {x}; рядом магия ранит союзников на {2}% меньше, а их магия сильнее на {2}%. | {x} hasar verir; yanında dostlar büyüden %{2} az hasar alır, büyüleri %{2} güçlenir.
Broadside | 一斉射撃 | 일제 포격 | Бортовой залп | Borda Ateşi
Six volleys, {3} seconds of burst and {x} more attack. | 6回の斉射、{3}秒のバースト、攻撃+{x}。 | 일제사격 여섯 번, {3}초 버스트, 공격력 {x} 증가. | Шесть залпов, беглый огонь на {3} сек. и на {x} больше атаки. | Altı yaylım, {3} sn seri atış ve {x} fazla saldırı.
Gathering Power | 集まる力 | 모이는 힘 | Копящаяся сила | Toplanan Güç
The next card is {1}% stronger; it adds up. | 次のカードが{1}%強い。重複可。 | 다음 카드가 {1}% 강해진다. 중첩된다. | Следующая карта сильнее на {1}%; копится. | Sonraki kart %{1} daha güçlü; birikir.
Heaven's Wrath | 天の怒り | 하늘의 분노 | Гнев небес | Göğün Gazabı
{x} damage and {2}% of the victim's health, {z} at most. | {x}ダメージと、相手の体力の{2}%（最大{z}）。 | {x} 피해에 대상 체력의 {2}%(최대 {z})를 더한다. | {x} урона и {2}% здоровья цели, не больше {z}. | {x} hasar, üstüne hedefin canının %{2} kadarı, en çok {z}.
All or Nothing | 乾坤一擲 | 모 아니면 도 | Всё или ничего | Ya Hep Ya Hiç
A blow of {x}, and as much again each time the rest of your mana can pay for it. | {x}ダメージの一撃。残りのマナで払える回数だけ威力を加算。 | {x} 피해. 남은 마나로 낼 수 있는 만큼 거듭된다. | Удар на {x} и ещё столько же за каждый раз, на который хватит оставшейся маны. | {x} hasarlı bir darbe; kalan manan kaç kez yeterse o kadar daha.
Closing Walls | 迫る壁 | 조여 오는 벽 | Тиски | Kapanan Duvarlar
Herds the enemies together and strikes for {x}. | 敵を集めて{x}ダメージを与える。 | 적을 한데 몰아 {x} 피해를 준다. | Сгоняет врагов вместе и бьёт на {x}. | Düşmanları bir araya sürer ve {x} hasar verir.
Wolf Pack | 狼の群れ | 늑대 떼 | Волчья стая | Kurt Sürüsü
Hits enemies near the wall for {x}, then charges over the field for {y}. | 城壁前の敵に{x}ダメージ、続いて戦場を駆けて{y}。 | 성벽 앞에 {x} 피해, 이어 전장을 내달려 {y} 피해. | Бьёт врагов у стены на {x}, затем мчит по полю: {y} урона. | Surun önünde {x} hasar verir, sonra alanı {y} hasarla çiğner.
Unbreakable | 不壊 | 불괴 | Несокрушимая | Kırılmaz
Nothing hurts the wall for {3} seconds; the card costs {2}% more each time. | {3}秒間、城壁は傷つかない。使うたび消費マナが{2}%増える。 | {3}초 동안 성벽이 무적이 된다. 쓸 때마다 비용 {2}% 증가. | Стену {3} сек. не разрушить; карта каждый раз дороже на {2}%. | {3} sn boyunca sura hiçbir şey zarar vermez; kart her seferinde %{2} daha pahalı.
Soul Incense | 魂の香 | 영혼의 향 | Ладан души | Ruh Tütsüsü
For {3} seconds each hit hurts enemies {x} more; spare mana adds to it. | {3}秒間、敵の受けるダメージが{x}増える。余ったマナでさらに。 | {3}초 동안 적이 맞을 때마다 {x} 피해를 더 입는다. 남는 마나만큼 더 커진다. | На {3} сек. удары ранят врагов на {x} сильнее, а с лишней маной — ещё больше. | {3} sn boyunca her vuruş {x} fazla hasar verir; artan mana buna eklenir.
Champion | 王者 | 챔피언 | Чемпион | Şampiyon
For {3} seconds the strongest hero can't fall, is {y} stronger and strikes back for {x}. | {3}秒間、最強の英雄は倒れず、攻撃が{y}上がり、{x}で反撃する。 | {3}초 동안 가장 강한 영웅이 쓰러지지 않고 공격력이 {y} 오르며, 맞으면 {x} 피해로 되갚는다. | Сильнейший герой {3} сек. не падёт, сильнее на {y} и в ответ бьёт на {x}. | {3} sn en güçlü kahraman düşmez, gücü +{y}, {x} hasarla karşılık verir.
Reckoning | 報いの時 | 심판의 시간 | Расплата | Hesaplaşma
Strikes all enemies for {x}, those under Soul Incense for twice as much. | 敵全員に{x}ダメージ。「魂の香」の効いた敵には2倍。 | 모든 적에게 {x} 피해. ‘영혼의 향’이 닿은 적에게는 두 배. | Бьёт всех врагов на {x}, а тех, на ком «Ладан души», — вдвое. | Tüm düşmanlara {x} hasar verir, Ruh Tütsüsü altındakilere iki katı.
Holy Ground | 聖なる地 | 성스러운 땅 | Святая земля | Kutsal Toprak
For {3} seconds allies can't fall, and new enemies burn for {x}. Then it is sealed until tapped 30 times. | {3}秒間、味方は倒れず、新たに来る敵は{x}ダメージで焼かれる。使うと封印。30回タップで解ける。 | {3}초 동안 아군이 쓰러지지 않고, 새로 온 적은 {x} 화상을 입는다. 쓰면 30번 탭할 때까지 봉인된다. | Союзники {3} сек. не падут, новые враги горят на {x}. Затем карта запечатана, пока не коснётесь её 30 раз. | {3} sn dostlar düşmez, yeni düşmanlar {x} yanar. Kart sonra 30 kez dokunulana dek mühürlenir.
Chain of Kills | 連殺 | 연속 처치 | Цепь убийств | Ölüm Zinciri
Strikes the weakest enemy for {x}; each kill gives {2} mana, and it strikes the next. | 最も弱い敵に{x}ダメージ。倒すたび{2}のマナを得て次へ。 | 가장 약한 적에게 {x} 피해. 처치하면 마나 +{2}, 이어서 다음 적을 친다. | Бьёт слабейшего на {x}; каждое убийство даёт {2} маны и новую цель. | En zayıf düşmana {x} hasar verir; her ölüm {2} mana verir, sıradakine geçer.
Encore | アンコール | 앙코르 | На бис | Bir Daha
The last card is ready again; this one costs {2}% more each time. | 直前のカードがまた使える。このカードの消費は毎回{2}%増。 | 마지막에 쓴 카드가 다시 준비된다. 쓸 때마다 비용 {2}% 증가. | Последняя карта снова готова; эта каждый раз дороже на {2}%. | Son kart yeniden hazır; bu kart her seferinde %{2} daha pahalı.
Mana Spring | マナの泉 | 마나의 샘 | Источник маны | Mana Pınarı
Gives back {1}% of all mana. | 全マナの{1}%が戻る。 | 전체 마나의 {1}%를 되찾는다. | Возвращает {1}% всей маны. | Tüm mananın %{1} kadarını geri verir.
Sacrifice | 生贄 | 희생 | Жертва | Kurban
All other cards wait {2}% less; this one is sealed until tapped 30 times. | 他のカードの待ち時間が{2}%減る。このカードは封印。30回タップで解ける。 | 다른 카드의 대기가 {2}% 줄어든다. 이 카드는 30번 탭할 때까지 봉인된다. | Прочие карты ждут на {2}% меньше; эта запечатана, пока не коснётесь её 30 раз. | Diğer kartlar %{2} daha az bekler; bu kart 30 kez dokunulana dek mühürlenir.
Cutting Wind | 斬る風 | 베는 바람 | Режущий ветер | Keskin Rüzgâr
A cut for {x}, and then three a second for {y}. | {x}ダメージの一太刀、続いて毎秒3回{y}ダメージ。 | 한 번 베어 {x}, 이어 매초 세 번 {y} 피해. | Удар на {x}, а затем по три в секунду на {y}. | {x} hasarlı bir kesik, sonra saniyede üç kez {y}.
Nova | 新星 | 초신성 | Сверхновая | Nova
A star gathers and bursts for {x}, farther out for {2}% of that. | 星が集まり爆発して{x}ダメージ、外側にはその{2}%。 | 별이 모여 터지며 {x} 피해, 바깥에는 그 {2}%. | Звезда сжимается и взрывается на {x}, дальше — на {2}% от этого. | Bir yıldız toplanır ve {x} hasarla patlar; uzağa bunun %{2} kadarı.
Sweeping Line | 薙ぎ払う線 | 싹쓸이 | Огненный взмах | Süpüren Çizgi
Sweeps the field for {x}; all your mana adds to it. | 戦場を薙いで{x}ダメージ。全マナを注いでさらに重く。 | 전장을 휩쓸어 {x} 피해. 마나를 모두 써 위력을 더한다. | Проносится по полю и бьёт на {x}; вся мана усилит удар. | Alanı {x} hasarla süpürür; tüm manan buna eklenir.
Toll of the Bell | 鐘の響き | 종소리 | Звон колокола | Çan Sesi
Stuns for {3} seconds and strikes for {x}; its wait grows by {2}% with each use. | {3}秒気絶させ{x}ダメージ。使うたび待ち時間が{2}%延びる。 | {3}초 기절시키고 {x} 피해. 쓸 때마다 대기가 {2}% 길어진다. | Оглушает на {3} сек. и бьёт на {x}; с каждым разом ждать на {2}% дольше. | {3} sn sersemletir, {x} hasar verir; her kullanımda %{2} daha uzun bekler.
Two Cuts | 二連斬 | 두 번 베기 | Двойной удар | İki Kesik
A cut for {x}; the second hurts the wounded more, up to {z}. | 一太刀目は{x}ダメージ。二太刀目は傷ついた者ほど重く、最大{z}。 | 첫 베기는 {x} 피해. 둘째는 다친 적일수록 아프며 최대 {z}. | Первый удар на {x}; второй больнее раненым, до {z}. | {x} hasarlı kesik; ikincisi yaralılara daha ağır, en çok {z}.
Ice Prison | 氷の牢 | 얼음 감옥 | Ледяная тюрьма | Buz Hapsi
Strikes enemies for {x} and freezes them. | {x}ダメージを与え、凍らせる。 | {x} 피해를 주고 얼린다. | Бьёт на {x} и замораживает. | {x} hasar verir ve dondurur.
Dragonslayer | 竜殺し | 용 사냥꾼 | Драконоборец | Ejder Avcısı
For {1} seconds the boss is weak and loses {y} a second. | {1}秒間、ボスが弱り、毎秒体力を{y}失う。 | {1}초 동안 보스가 약해지고 매초 {y} 피해를 입는다. | В течение {1} сек. босс слаб и теряет {y} в секунду. | {1} sn boyunca boss zayıf düşer ve saniyede {y} can yitirir.
Growing Vortex | 育つ渦 | 커지는 소용돌이 | Растущий вихрь | Büyüyen Girdap
A growing whirlpool that hurts for {x} a second. | 広がる渦が毎秒{x}ダメージを与える。 | 점점 커지며 매초 {x} 피해를 준다. | Ранит на {x} в секунду и растёт. | Saniyede {x} hasar verir ve büyür.
Devotion | 献身 | 헌신 | Преданность | Adanmışlık
The most wounded ally fights {x} harder for {3} seconds; costs {2}% more each time. | {3}秒間、最も傷ついた味方の攻撃が{x}上がる。使うたび消費マナが{2}%増える。 | 가장 크게 다친 아군의 공격력이 {3}초 동안 {x} 오른다. 쓸 때마다 비용 {2}% 증가. | Самый раненый союзник {3} сек. бьётся сильнее на {x}; карта каждый раз дороже на {2}%. | En yaralı dost {3} sn {x} fazla vurur; kart her seferinde %{2} daha pahalı.
Falling Rock | 落石 | 낙석 | Камнепад | Düşen Kaya
A rock falls after a moment and strikes for {x}. | 少し後に落ち、{x}ダメージ。 | 잠시 뒤 바위가 떨어져 {x} 피해. | Падает чуть погодя и бьёт на {x}. | Az sonra düşer: {x} hasar.
Hunter's Blade | 狩人の刃 | 사냥꾼의 칼날 | Клинок охотника | Avcı Bıçağı
Strikes the farthest enemy for {x}; if it kills, it was free and is ready again. | 最も遠い敵に{x}ダメージ。倒せばマナが戻り、また使える。 | 가장 먼 적에게 {x} 피해. 처치하면 공짜이고 다시 준비된다. | Бьёт самого дальнего врага на {x}; убьёт — карта бесплатна и снова готова. | En uzaktaki düşmana {x} hasar verir; öldürürse bedava ve yeniden hazır.
Equinox | 春分 | 춘추분 | Равноденствие | Ekinoks
Every second allies heal for {x} and gain {2}% critical power; enemies burn and lose as much. | 毎秒、味方は{x}回復し会心の威力が{2}%増す。敵は同じだけ焼かれ威力が減る。 | 매초 아군은 {x} 회복하고 치명타 위력 +{2}%. 적은 그만큼 타고 위력을 잃는다. | Каждую секунду союзники лечатся на {x}, сила крита +{2}%; враги горят и теряют столько же. | Her saniye dostlar {x} iyileşir, kritik gücü %{2} artar; düşman o kadar yanar, kritik yitirir.
Straw Man | 藁人形 | 허수아비 | Чучело | Saman Adam
A decoy that withstands {2} blows and burns all around it for {x} a second. | {2}回の攻撃に耐える囮が、周りに毎秒{x}ダメージ。 | 공격 {2}번을 버티는 미끼가 주위를 매초 {x} 태운다. | Приманка держит {2} ударов и жжёт всех вокруг на {x} в секунду. | {2} darbeye dayanan yem, çevresini saniyede {x} yakar.
Standstill | 静止 | 정지 | Затишье | Duraklama
Enemies freeze for {2} seconds; your heroes' skills are ready {3} seconds sooner. | 敵が{2}秒凍り、英雄のスキルが{3}秒早く使える。 | 적이 {2}초 얼어붙고, 영웅의 스킬이 {3}초 빨리 준비된다. | Враги замирают на {2} сек.; умения героев готовы на {3} сек. раньше. | Düşman {2} sn donar; kahraman becerileri {3} sn erken hazır olur.
Gloom | 薄闇 | 어스름 | Мрак | Kasvet
All enemies are {x} weaker and {2}% slower for {3} seconds. | {3}秒間、敵全員の攻撃が{x}下がり、{2}%遅くなる。 | {3}초 동안 모든 적의 공격력이 {x} 줄고 {2}% 느려진다. | В течение {3} сек. все враги слабее на {x} и медленнее на {2}%. | {3} sn boyunca tüm düşmanların gücü -{x}, hızı -%{2}.
Charm | 魅了 | 매혹 | Чары | Cazibe
For {3} seconds enemies strike each other, {x} harder. | {3}秒間、敵は攻撃が{x}上がり、同士討ちする。 | {3}초 동안 적이 서로 싸우고 공격력이 {x} 오른다. | В течение {3} сек. враги бьют друг друга, и сильнее на {x}. | {3} sn boyunca düşmanlar birbirine {x} fazla vurur.
Divine Shield | 神の盾 | 신성한 방패 | Щит богов | İlahi Kalkan
Nothing hurts your heroes for {3} seconds; the wall has a shield of {x}. | {3}秒間、英雄は傷つかず、城壁は{x}のシールドを得る。 | {3}초 동안 아군 영웅이 무적이 되고, 성벽은 {x} 보호막을 얻는다. | В течение {3} сек. ваших героев ничто не ранит; у стены щит в {x}. | {3} sn boyunca kahramanlarına hiçbir şey zarar vermez; surun {x} kalkanı olur.
Soup Pot | スープ鍋 | 수프 냄비 | Котёл супа | Çorba Kazanı
Uninvited Guests | 招かれざる客 | 불청객 | Незваные гости | Davetsiz Konuklar
Great Pie | 大きなパイ | 커다란 파이 | Огромный пирог | Dev Börek
Great Roast | 大きなロースト | 커다란 구이 | Огромное жаркое | Dev Kızartma
Great Cake | 大きなケーキ | 커다란 케이크 | Огромный торт | Dev Pasta
Four Isles | 四つの島 | 네 개의 섬 | Четыре острова | Dört Ada
Empty Gun | 弾切れ | 탄 떨어진 총 | Пустое ружьё | Boş Silah
The Crown | 王冠 | 왕관 | Корона | Taç
Mill Isle | 風車の島 | 풍차 섬 | Остров мельницы | Değirmen Adası
Thicket | 茂み | 덤불 | Заросли | Çalı
Three Thickets | 三つの茂み | 세 덤불 | Три куста | Üç Çalı
Storm Isle | 嵐の島 | 폭풍 섬 | Остров бурь | Fırtına Adası
Orchard Isle | 果樹の島 | 과수원 섬 | Остров садов | Bahçe Adası
Fortress Isle | 要塞の島 | 요새 섬 | Остров-крепость | Kale Adası
Giant Spoon | 大きなさじ | 커다란 숟가락 | Большая ложка | Dev Kaşık
Giant Spoons | 大きなさじ | 커다란 숟가락 | Большие ложки | Dev Kaşıklar
Burning Glass | 集光レンズ | 볼록 렌즈 | Зажигательное стекло | Yakan Mercek
Great Wave | 大波 | 큰 파도 | Большая волна | Büyük Dalga
Gavel | 裁判の槌 | 판사봉 | Судейский молоток | Tokmak
The Court | 法廷 | 법정 | Суд | Mahkeme
Fire Toad | 火のカエル | 불두꺼비 | Огненная жаба | Ateş Kurbağası
Fire Toads | 火のカエル | 불두꺼비 | Огненные жабы | Ateş Kurbağaları
Birthday Mountain | 誕生日の山 | 생일 산 | Гора-именинница | Doğum Günü Dağı
Your Door | あなたの扉 | 당신의 문 | Ваша дверь | Senin Kapın
Door Wolf | 扉泥棒の狼 | 문 도둑 늑대 | Волк-дверокрад | Kapı Kurdu
Headlong Boar | 猪突猛進の猪 | 돌진하는 멧돼지 | Кабан напролом | Paldır Küldür Domuz
Measuring Imp | 採寸する小悪魔 | 줄자 임프 | Бес с рулеткой | Mezuralı İblis
Hungry Cub | 腹ぺこの子狼 | 배고픈 새끼 늑대 | Голодный волчонок | Aç Yavru
Oil Slime | 油スライム | 기름 슬라임 | Масляный слизень | Yağlı Balçık
Door Cub | 見習い扉泥棒 | 꼬마 문 도둑 | Волчонок-ученик | Kapı Çırağı
Mill Door | 風車小屋の扉 | 방앗간 문 | Дверь мельницы | Değirmen Kapısı
Bakery Door | パン屋の扉 | 빵집 문 | Дверь пекарни | Fırın Kapısı
Smithy Door | 鍛冶屋の扉 | 대장간 문 | Дверь кузницы | Demirci Kapısı
Open Coffin | 開いた棺 | 열린 관 | Открытый гроб | Açık Tabut
Shut Coffin | 閉じた棺 | 닫힌 관 | Закрытый гроб | Kapalı Tabut
Your Coffin | あなたの棺 | 당신의 관 | Ваш гроб | Senin Tabutun
Pallbearer | 棺を担ぐ者 | 운구꾼 | Носильщик | Tabut Taşıyıcı
Stone Head | 石の頭 | 돌머리 | Каменная голова | Taş Kafa
Crane | クレーン | 기중기 | Кран | Vinç
Springy Caps | はねるキノコ | 통통 버섯 | Гриб-батут | Zıplayan Mantarlar
Sheep | 羊 | 양 | Овца | Koyun
Dark Night | 闇夜 | 어두운 밤 | Тёмная ночь | Karanlık Gece
Guest | お客 | 손님 | Гость | Konuk
Masked Ball | 仮面舞踏会 | 가면무도회 | Бал-маскарад | Maskeli Balo
Causeway | 板の道 | 널빤지 길 | Дощатая гать | Tahta Yol
Great Lamp | 大きな灯り | 큰 등불 | Большая лампа | Büyük Lamba
Belt Lever | ベルトのレバー | 벨트 레버 | Рычаг конвейера | Bant Kolu
Great Press | 大プレス機 | 거대한 압착기 | Большой пресс | Büyük Pres
Iron Works | 鉄工場 | 철공소 | Литейный завод | Demir Atölyesi
Assembly Line | 流れ作業 | 조립 라인 | Конвейер | Montaj Hattı
Weathercock | 風見鶏 | 풍향계 | Флюгер | Rüzgârgülü
Hungry Hedge | 腹ぺこ生け垣 | 배고픈 산울타리 | Голодная изгородь | Obur Çit
Shared War | 分け合う戦 | 나눠 가진 전쟁 | Война на двоих | Paylaşılan Savaş
Powder Keg | 火薬樽 | 화약통 | Бочка пороха | Barut Fıçısı
Draws blows for {3} seconds, then bursts for as much as it suffered, {x} at most. | {3}秒間攻撃を引きつけ、受けた分だけ爆ぜる。最大{x}。 | {3}초 동안 공격을 유인하고, 받은 만큼 터진다. 최대 {x}. | Отвлекает удары {3} сек. и взрывается на полученный урон, до {x}. | {3} sn boyunca darbeleri çeker, sonra aldığı kadar patlar, en çok {x}.
Shared Fate | 運命共同体 | 함께하는 운명 | Общая судьба | Ortak Kader
One blow of {x}, shared among all it hits. | 当たった全員で分け合う{x}ダメージの一撃。 | 맞은 적 모두가 {x} 피해를 나누어 입는다. | Один удар в {x}, делится на всех задетых. | {x} hasarlı tek darbe, vurduklarına bölünür.
Mirror Army | 鏡の軍 | 거울 군대 | Войско зеркал | Ayna Ordusu
For {3} seconds phantoms of the six strongest of both sides fight for you. | {3}秒間、両軍の最強6人の幻が味方する。 | {3}초 동안 양편에서 가장 강한 여섯의 환영이 당신 편에서 싸운다. | За вас {3} сек. бьются призраки шести сильнейших с обеих сторон. | {3} sn boyunca iki tarafın en güçlü altısının hayali senin için savaşır.
Unmasking | 正体暴き | 가면 벗기기 | Разоблачение | Maske Düşüren
Takes the enemies' blessings away, which hurts them, and strikes all but bosses for {x}. | 敵の加護をはいで傷つけ、さらにボス以外に{x}ダメージ。 | 적의 축복을 벗겨 하나마다 피해를 주고, 보스 외에는 {x} 피해. | Снимает усиления врагов, раня за каждое, и бьёт всех, кроме боссов, на {x}. | Düşmanın kutsamalarını söker, her biri acıtır; boss dışındakilere {x} hasar verir.
Stray Spark | 迷い火花 | 떠도는 불꽃 | Шальная искра | Başıboş Kıvılcım
Hits a random enemy for {x}. | 敵の誰かに{x}ダメージ。 | 무작위 적에게 {x} 피해. | Бьёт кого-нибудь на {x}. | Bir düşmana {x} hasar.
Great Awakening | 大いなる目覚め | 위대한 각성 | Общий подъём | Büyük Uyanış
All the fallen return whole, with a shield of {x}; costs {2}% more each time. | 倒れた味方が皆、全快し{x}のシールドで戻る。使うたび消費マナが{2}%増える。 | 쓰러진 아군이 모두 {x} 보호막을 두르고 온전히 돌아온다. 쓸 때마다 비용 {2}% 증가. | Все павшие вернутся здоровыми, со щитом в {x}; карта каждый раз дороже на {2}%. | Düşenlerin hepsi sapasağlam, {x} kalkanla döner; her seferinde %{2} daha pahalı.
Army of Echoes | こだまの軍 | 메아리 군대 | Войско эха | Yankı Ordusu
A copy of each of your heroes for {3} seconds, {2}% as strong. | 英雄それぞれの写し身が{3}秒間、{2}%の強さで戦う。 | 영웅마다 분신 하나가 {3}초 동안 {2}%의 힘으로 싸운다. | Копия каждого вашего героя на {3} сек., с {2}% его силы. | {3} sn boyunca her kahramanının %{2} gücünde bir kopyası.
Scorched Earth | 焦土 | 초토화 | Выжженная земля | Kavrulmuş Toprak
Fire sweeps from the wall for {x}; all your mana adds to it, each kill gives {2} back. | 城壁の炎が{x}ダメージ。全マナで威力増、倒すと{2}戻る。 | 성벽 불길로 {x} 피해. 마나를 모두 써 위력을 더하고, 처치마다 마나 +{2}. | Огонь от стены: {x}; вся мана усилит его, убийство вернёт {2}. | Surdan {x} ateş hasarı; tüm manan eklenir, her ölüm {2} mana verir.
Swamp | 沼 | 늪 | Болото | Bataklık
Enemies in its area lose {x} a second; up close, {2}% of their blows miss. | 中の敵は毎秒体力を{x}失い、近接攻撃の{2}%が外れる。 | 범위 안의 적은 매초 {x} 피해를 입고, 근접 공격의 {2}%가 빗나간다. | Враги в нём теряют {x} в секунду, и {2}% ударов вблизи — мимо. | İçindeki düşman saniyede {x} can yitirir, yakın darbelerinin %{2} kadarı boşa gider.
Aimed Stars | 狙う星 | 조준된 별 | Меткие звёзды | Hedefli Yıldızlar
{2} stars strike for {x} each where enemies stand, and stun. | 敵のいる所に{2}個の星が落ち、それぞれ{x}ダメージと気絶。 | 적이 선 곳에 별 {2}개가 떨어져 각각 {x} 피해를 주고 기절시킨다. | {2} звёзд падают туда, где стоят враги, бьют на {x} и оглушают. | Düşmanın durduğu yere {2} yıldız düşer, her biri {x} hasar verir ve sersemletir.
Long Cut | 縦一閃 | 긴 베기 | Удар вдоль | Uzun Kesik
A cut of {x} along the whole field; all your mana adds to it. | 戦場を縦に貫く{x}ダメージの一太刀。全マナを注いでさらに重く。 | 전장을 길게 베어 {x} 피해. 마나를 모두 써 위력을 더한다. | Удар на {x} вдоль всего поля; вся мана усилит его. | Alan boyunca {x} hasarlı bir kesik; tüm manan buna eklenir.
Oath | 誓い | 맹세 | Клятва | Yemin
Allies are {2}% stronger until the wall would fall; then nothing hurts it for {3} seconds. | 城壁が倒れかけるまで味方が{2}%強い。その時{3}秒間、城壁は傷つかない。 | 성벽이 무너지기 직전까지 아군이 {2}% 강해진다. 그때 {3}초 동안 성벽이 무적이 된다. | Союзники сильнее на {2}%, пока стена держится; перед падением её {3} сек. ничто не ранит. | Sur düşecek olana dek dostlar %{2} daha güçlü; o an {3} sn sura zarar gelmez.
Eye of the Storm | 嵐の目 | 폭풍의 눈 | Око бури | Fırtınanın Gözü
For {3} seconds enemies outside the circle burn for {y} a second. | {3}秒間、円の外の敵に毎秒{y}ダメージ。 | {3}초 동안 원 밖의 모든 적이 매초 {y} 화상을 입는다. | В течение {3} сек. враги вне круга горят на {y} в секунду. | {3} sn boyunca çemberin dışındaki düşman saniyede {y} yanar.
Cross Cut | 横一閃 | 가로 베기 | Удар поперёк | Enine Kesik
A cut of {x} across the field; all your mana adds to it. | 戦場を横切る{x}ダメージの一太刀。全マナを注いでさらに重く。 | 전장을 가로로 베어 {x} 피해. 마나를 모두 써 위력을 더한다. | Удар на {x} поперёк поля; вся мана усилит его. | Alanı enine kesen {x} hasar; tüm manan buna eklenir.
Absorbing Wall | 吸収の城壁 | 흡수의 성벽 | Жадная стена | Yutan Sur
A shield of {x} for the wall; each magic hit on it gives {2} mana. | 城壁に{x}のシールド。魔法が当たるたび{2}のマナ。 | 성벽에 {x} 보호막. 마법에 맞을 때마다 마나 +{2}. | Щит в {x} для стены; каждый удар магии по нему даёт {2} маны. | Sura {x} kalkan; ona gelen her büyü vuruşu {2} mana verir.
Fresh Start | 仕切り直し | 새 출발 | С чистого листа | Yeni Başlangıç
All cards are ready, all mana is back, and allies hit {2}% harder to the end of the battle. | 全カードとマナが元通り。戦いの終わりまで味方の攻撃が{2}%上がる。 | 모든 카드와 마나가 돌아오고, 전투가 끝날 때까지 아군의 공격력이 {2}% 오른다. | Все карты готовы, вся мана на месте; до конца боя союзники бьют на {2}% сильнее. | Tüm kartlar hazır, tüm mana geri; dostlar savaşın sonuna dek %{2} daha sert vurur.
Graveyard | 墓場 | 묘지 | Кладбище | Mezarlık
To the end of the battle enemies in its area lose {x} a second; each one it kills gives {2} mana. | 戦いの終わりまで、中の敵は毎秒体力を{x}失い、それで倒れるたび{2}のマナ。 | 전투가 끝날 때까지 범위 안의 적은 매초 {x} 피해를 입고, 그렇게 쓰러질 때마다 마나 +{2}. | До конца боя враги в нём теряют {x} в секунду; павший от этого даёт {2} маны. | Savaş sonuna dek içindeki düşman saniyede {x} can yitirir, bundan ölen {2} mana verir.
Bloodlust | 血の渇き | 피의 갈망 | Жажда крови | Kana Susamışlık
Strikes for {x}; each kill makes the commander {2}% stronger. | {x}ダメージ。倒すたび指揮官が{2}%強くなる。 | {x} 피해. 처치할 때마다 지휘관이 {2}% 강해진다. | Бьёт на {x}; каждое убийство делает командира сильнее на {2}%. | {x} hasar verir; her ölüm komutanı %{2} güçlendirir.
King's Bane | 王殺し | 왕의 파멸 | Погибель королей | Kral Belası
Strikes the strongest enemy for {x}. | 最強の敵に{x}ダメージ。 | 가장 강한 적에게 {x} 피해. | Бьёт сильнейшего врага на {x}. | En güçlü düşmana {x} hasar verir.
Black Hole | ブラックホール | 블랙홀 | Чёрная дыра | Kara Delik
Drags the enemies in its area to the middle for {1} seconds and grinds them. | {1}秒間、中の敵を中心へ引き込みすりつぶす。 | {1}초 동안 범위 안의 적을 중심으로 끌어들여 갈아 버린다. | В течение {1} сек. тянет врагов в круге к центру и перемалывает их. | {1} sn boyunca içindeki düşmanları merkezine çeker ve öğütür.
Golden Hour | 黄金の刻 | 황금의 시간 | Золотой час | Altın Saat
All allies are {1}% stronger. | 味方全員が{1}%強くなる。 | 모든 아군이 {1}% 강해진다. | Все союзники сильнее на {1}%. | Tüm dostlar %{1} daha güçlü.
Shove | 突き飛ばし | 밀치기 | Толчок | İtiş
Strikes those before the wall for {x}, pushes them back and slows them. | 城壁の前の敵に{x}ダメージを与え、押し返して動きを遅くする。 | 성벽 앞의 적에게 {x} 피해를 주고, 밀어내며 느리게 한다. | Бьёт тех, кто перед стеной, на {x}, отталкивает и замедляет. | Surun önündekilere {x} hasar verir, iter ve yavaşlatır.
Quick Hands | 早業 | 빠른 손 | Ловкие руки | Çevik Eller
All skills are ready {1} seconds sooner. | 全スキルが{1}秒早く使える。 | 모든 스킬이 {1}초 빨리 준비된다. | Все умения готовы на {1} сек. раньше. | Tüm beceriler {1} sn erken hazır olur.
Master Gunner | 名砲手 | 명포수 | Мастер-пушкарь | Usta Topçu
Strikes for {x}; the cannon is {2}% stronger for {3} seconds. | {x}ダメージ。{3}秒間、大砲が{2}%強くなる。 | {x} 피해. {3}초 동안 대포가 {2}% 강해진다. | Бьёт на {x}; на {3} сек. пушка сильнее на {2}%. | {x} hasar verir; top {3} sn %{2} daha güçlü.
Blood Price | 血の代価 | 피의 대가 | Цена крови | Kan Bedeli
All enemies but bosses fall; for each, up to {2}, the bosses lose {x}. | ボス以外の敵は倒れ、1体ごとに（最大{2}）ボスが体力を{x}失う。 | 보스 외의 적이 쓰러지고, 하나마다(최대 {2}) 보스가 {x} 피해를 입는다. | Обычные враги падут; за каждого, до {2}, боссы теряют {x}. | Boss olmayan düşman ölür; her biri için, en çok {2}, bosslar {x} can yitirir.
Deluge | 大豪雨 | 대폭우 | Ливень | Tufan
Strikes friend and foe for {x}, and burns them for as much. | 敵味方に{x}ダメージ、同じだけ焼く。 | 적과 아군 모두에게 {x} 피해를 주고 그만큼 태운다. | Бьёт и жжёт своих и чужих на {x}. | Dosta düşmana {x} hasar ve {x} yanma.
Undying Host | 不死の軍勢 | 불사의 군대 | Вечная рать | Ölümsüz Ordu
For {3} seconds each hero has a phantom; none of them can fall, and all are {x} stronger. | {3}秒間、英雄それぞれに幻が付く。誰も倒れず、皆の攻撃が{x}上がる。 | {3}초 동안 영웅마다 환영이 생긴다. 아무도 쓰러지지 않고 모두 공격력이 {x} 오른다. | На {3} сек. у каждого героя есть призрак; никто из них не падёт, и все сильнее на {x}. | {3} sn boyunca her kahramanın bir hayali olur; hiçbiri düşmez, hepsinin gücü +{x}.
Kinship | 絆 | 유대 | Родство | Kardeşlik
What your side is best at, it does {1}% better for {3} seconds. | {3}秒間、味方の最も得意な能力が{1}%上がる。 | {3}초 동안 아군의 가장 뛰어난 능력이 {1}% 오른다. | На {3} сек. союзники на {1}% лучше в том, в чём они сильнее всего. | {3} sn boyunca tarafının en iyi yaptığı iş %{1} güçlenir.
Meditation | 瞑想 | 명상 | Медитация | Meditasyon
Gives back {1}% of all mana; the commander is {2}% stronger for {3} seconds. | 全マナの{1}%が戻り、{3}秒間、指揮官が{2}%強くなる。 | 전체 마나의 {1}%를 되찾고, {3}초 동안 지휘관이 {2}% 강해진다. | Возвращает {1}% всей маны; командир на {3} сек. сильнее на {2}%. | Tüm mananın %{1} kadarını geri verir; komutan {3} sn %{2} daha güçlü.
Gift Exchange | 贈り物交換 | 선물 교환 | Обмен дарами | Hediye Değişimi
Makes a friend {x} stronger or hurts an enemy for {x}. Who knows which? | 味方の攻撃を{x}上げるか、敵に{x}ダメージ。どちらかはお楽しみ。 | 아군의 공격력을 {x} 올리거나 적에게 {x} 피해. 어느 쪽일까? | Усилит союзника на {x} или ранит врага на {x}. Как повезёт! | Ya bir dosta {x} güç verir ya bir düşmana {x} hasar verir. Kim bilir hangisi?
Silver Bullet | 銀の弾丸 | 은탄환 | Серебряная пуля | Gümüş Kurşun
A burst whose bullets strike for {x} more. | 弾の威力が{x}上がるバースト。 | 탄환마다 {x} 피해를 더 주는 버스트. | Беглый огонь, чьи пули бьют на {x} больнее. | Mermileri {x} fazla hasar veren bir seri atış.
Call of the Grave | 墓の呼び声 | 무덤의 부름 | Зов могилы | Mezarın Çağrısı
For {2} seconds the gun makes its targets {1}% weaker, and those it kills rise to fight for you. | {2}秒間、銃は的を{1}%弱め、倒した者が味方として立つ。 | {2}초 동안 총이 표적을 {1}% 약화시키고, 총에 쓰러진 적은 당신 편으로 일어난다. | Ружьё {2} сек. ослабляет цели на {1}%, а убитые им встают за вас. | {2} sn boyunca silah hedeflerini %{1} zayıflatır, öldürdükleri senin için savaşır.
Bound to the Wall | 城壁とともに | 성벽과 함께 | Единый со стеной | Sura Bağlı
The wall takes the first hits on each ally, {2}% weaker, for {3} seconds. | {3}秒間、味方への最初の攻撃を{2}%弱めて城壁が受ける。 | {3}초 동안 아군이 받을 첫 공격을 성벽이 {2}% 줄여 대신 받는다. | Стена {3} сек. принимает первые удары по союзникам, на {2}% слабее. | {3} sn dostlara gelen ilk vuruşları sur üstlenir, %{2} daha zayıf.
Marked for Death | 死の刻印 | 죽음의 표식 | Метка смерти | Ölüm İşareti
Marks the strongest enemy and strikes all around him for {x}. | 最強の敵に印をつけ、周りの敵に{x}ダメージ。 | 가장 강한 적에게 표식을 남기고 그 주위 모두에게 {x} 피해를 준다. | Метит сильнейшего врага и бьёт всех вокруг него на {x}. | En güçlü düşmanı işaretler, çevresindeki herkese {x} hasar verir.
Double Trouble | 泣き面に蜂 | 설상가상 | Двойная беда | Çifte Bela
Strikes the marked for {x}, marks the others for {3} seconds. | 印のある敵に{x}ダメージ。他には{3}秒間印をつける。 | 표식이 남은 적에게 {x} 피해. 나머지에게 {3}초 동안 표식을 남긴다. | Бьёт помеченных на {x}, остальных метит на {3} сек. | İşaretlilere {x} hasar verir, ötekileri {3} sn işaretler.
Contract | 契約 | 계약 | Договор | Sözleşme
Every attack hurts the strongest enemy {x} more. If it dies, the card is ready again. | 最強の敵の受けるダメージが{x}増える。倒れればカードがまた使える。 | 가장 강한 적이 공격받을 때마다 {x} 피해를 더 입는다. 죽으면 카드가 다시 준비된다. | Атаки ранят сильнейшего врага ещё на {x}. Падёт — карта снова готова. | Saldırılar en güçlü düşmana {x} fazla hasar verir. Ölürse kart yine hazır.
Rose Armour | 薔薇の鎧 | 장미 갑옷 | Доспех из роз | Gül Zırhı
For {3} seconds whoever strikes the weakest ally is struck first, for {x}. | {3}秒間、最も弱った味方を襲う者が先に{x}ダメージを受ける。 | {3}초 동안 가장 약한 아군을 치는 적이 먼저 {x} 피해를 입는다. | Кто в эти {3} сек. ударит слабейшего союзника, сам прежде получит {x}. | {3} sn boyunca en zayıf dosta vuran önce kendisi {x} hasar alır.
Pulsing Shield | 脈打つシールド | 파동의 보호막 | Пульс щита | Çarpan Kalkan
Shields the weakest ally for {x}; each second {2}% of what is left strikes all around. | 最も弱い味方に{x}のシールド。毎秒、残りの{2}%で周囲を打つ。 | 가장 약한 아군에게 {x} 보호막. 매초 남은 양의 {2}%만큼 주위에 피해를 준다. | Щит в {x} слабейшему; каждую секунду {2}% остатка бьёт всех вокруг. | En zayıf dosta {x} kalkan; her saniye kalanın %{2} kadarı çevreye vurur.
King of the Hill | 山の王 | 언덕의 왕 | Царь горы | Tepenin Kralı
Is the strongest on the field a friend? He hits {x} harder. An enemy? He loses {x} a second. | 戦場の最強が味方なら攻撃が{x}上がり、敵なら毎秒体力を{x}失う。 | 전장에서 가장 강한 자가 아군이면 공격력이 {x} 오르고, 적이면 매초 {x} 피해를 입는다. | Сильнейший на поле — союзник? Бьёт сильнее на {x}. Враг? Теряет {x} в секунду. | Alandaki en güçlü dostsa {x} fazla vurur; düşmansa saniyede {x} can yitirir.
Fresh Air | 新しい風 | 맑은 공기 | Свежий воздух | Temiz Hava
Cleanses allies in its area, and they hit {x} harder. | 範囲内の味方を清め、攻撃を{x}上げる。 | 범위 안의 아군을 정화하고 공격력을 {x} 올린다. | Очищает союзников в круге, и они бьют сильнее на {x}. | Alandaki dostları arındırır; {x} fazla vururlar.
Supply Cart | 補給車 | 보급 수레 | Обозная телега | İkmal Arabası
Allies on its way get a shield of {x}, enemies a blow of {x}. | 道中の味方に{x}のシールド、敵に{x}ダメージの一撃。 | 지나는 길의 아군은 {x} 보호막을, 적은 {x} 피해를 받는다. | Союзникам на пути — щит в {x}, врагам — удар на {x}. | Yolundaki dostlara {x} kalkan, düşmanlara {x} darbe.
Thunderer | 雷鳴砲 | 천둥포 | Громобой | Gürleyen
Sweeps the road to the wall clear; only bosses withstand it. | 城壁の前を薙ぎ払う。耐えるのはボスだけ。 | 성벽 앞길을 쓸어 버린다. 보스만 버틴다. | Сметает всё перед стеной; устоят лишь боссы. | Surun önünü süpürür; yalnız bosslar dayanır.
Herald | 伝令砲 | 전령포 | Глашатай | Haberci
Hurts all on the road to the wall and makes your side stronger. | 城壁の前の敵を傷つけ、味方を強くする。 | 성벽 앞의 모든 적에게 피해를 주고 아군을 강화한다. | Ранит всех перед стеной и усиливает союзников. | Sur önündekileri yaralar, tarafını güçlendirir.
Earthshaker | 震地砲 | 지진포 | Землетряс | Yer Sarsan
Sweeps away all but bosses; can't reach newcomers or a rival in the sky. | ボス以外をすべて一掃。現れたばかりの敵と空の対戦相手には届かない。 | 보스 말고는 모두 쓸어 버린다. 막 나타난 적과 하늘의 상대에게는 닿지 않는다. | Сметает всех, кроме боссов. До новоприбывших и соперника в небе не достаёт. | Bosslar dışında herkesi süpürür. Yeni gelenlere ve gökteki rakibe ulaşmaz.
Sun Lance | 太陽の槍砲 | 태양의 창 | Копьё солнца | Güneş Mızrağı
For {3} seconds a beam fells all but bosses. | ボス以外の敵を倒す光、{3}秒。 | {3}초 동안 뿜는 광선. 보스만 버틴다. | Луч на {3} сек.; выстоит только босс. | {3} sn süren ışın; boss dışında herkes ölür.
Winter's Breath | 冬の息 | 겨울의 숨결 | Дыхание зимы | Kışın Nefesi
Strikes all enemies and stuns whoever is left for {3} seconds. | 敵全員を打ち、残った者を{3}秒気絶させる。 | 모든 적을 치고, 남은 적을 {3}초 기절시킨다. | Бьёт всех и оглушает уцелевших на {3} сек. | Herkese vurur, sağ kalanı {3} sn sersemletir.
Glim | ほのか | 반짝이 | Мерцалка | Işıltı
Rime | 霜花 | 서리꽃 | Льдинка | Kırağı
Ember | 熾火 | 불씨 | Искорка | Köz
Breeze | そよ風 | 산들이 | Ветринка | Esinti
Dusk | 宵 | 황혼이 | Сумеречка | Alaca
Dawn | 暁 | 새벽이 | Зарянка | Şafak
Odin | オーディン | 오딘 | Один | Odin
Fights at close quarters with the fury of %s. | %sの怒りで接近戦を挑む。 | %s의 분노로 가까이서 싸운다. | Бьётся вблизи. Стихия: %s. | Yakından dövüşür. Element: %s.
light | 光 | 빛 | свет | ışık
Frey | フレイ | 프레이 | Фрейр | Frey
Stands in front with the strength of %s and takes the blows. | %sの力で前に立ち、攻撃を受ける。 | %s의 힘으로 앞에 서서 공격을 받아 낸다. | Стоит впереди и держит удар. Стихия: %s. | Önde durur, darbeleri alır. Element: %s.
earth | 大地 | 대지 | земля | toprak
Freya | フレイヤ | 프레이야 | Фрейя | Freya
wind | 風 | 바람 | ветер | rüzgâr
Loki | ロキ | 로키 | Локи | Loki
Commands %s against whole crowds. | %sを操り、群れを薙ぐ。 | %s의 힘으로 무리를 쓸어 버린다. | Сметает толпы. Стихия: %s. | Kalabalıkları biçer. Element: %s.
darkness | 闇 | 어둠 | тьма | karanlık
Sif | シヴ | 시프 | Сив | Sif
Keeps the others alive by the grace of %s. | %sの恵みで仲間を支える。 | %s의 은총으로 동료를 살린다. | Бережёт других. Стихия: %s. | Ötekileri yaşatır. Element: %s.
Hel | ヘル | 헬 | Хель | Hel
Tyr | テュール | 티르 | Тюр | Tyr
Fenrir | フェンリル | 펜리르 | Фенрир | Fenrir
Jormungand | ヨルムンガンド | 요르문간드 | Ёрмунганд | Jormungand
water | 水 | 물 | вода | su
Thor | トール | 토르 | Тор | Thor
Surtr | スルト | 수르트 | Сурт | Surtr
fire | 火 | 불 | огонь | ateş
Osiris | オシリス | 오시리스 | Осирис | Osiris
Seth | セト | 세트 | Сет | Seth
Shu | シュー | 슈 | Шу | Shu
Anubis | アヌビス | 아누비스 | Анубис | Anubis
Bastet | バステト | 바스테트 | Бастет | Bastet
Strikes from afar with the might of %s. | %sの力で遠くから射る。 | %s의 힘으로 멀리서 친다. | Бьёт издалека. Стихия: %s. | Uzaktan vurur. Element: %s.
Maat | マアト | 마아트 | Маат | Maat
Isis | イシス | 이시스 | Исида | İsis
Horus | ホルス | 호루스 | Гор | Horus
Nephthys | ネフティス | 네프티스 | Нефтида | Nephthys
Nut | ヌト | 누트 | Нут | Nut
Ra | ラー | 태양신 라 | Ра | Ra
Zeus | ゼウス | 제우스 | Зевс | Zeus
Aphrodite | アフロディーテ | 아프로디테 | Афродита | Afrodit
Ares | アレス | 아레스 | Арес | Ares
Apollo | アポロン | 아폴론 | Аполлон | Apollon
Persephone | ペルセポネ | 페르세포네 | Персефона | Persephone
Thanatos | タナトス | 타나토스 | Танатос | Thanatos
Athena | アテナ | 아테나 | Афина | Athena
Artemis | アルテミス | 아르테미스 | Артемида | Artemis
Poseidon | ポセイドン | 포세이돈 | Посейдон | Poseidon
Tavoro | タヴォロ | 타보로 | Таворо | Tavoro
Sun Wukong | 孫悟空 | 손오공 | Сунь Укун | Sun Wukong
Corvessa | コルヴェッサ | 코르베사 | Корвесса | Corvessa
White Dragon | 白龍 | 백룡 | Белый Дракон | Beyaz Ejder
Nezha | 哪吒 | 나타 | Нэчжа | Nezha
Li Jing | 李靖 | 이정 | Ли Цзин | Li Jing
Meng Po | 孟婆 | 맹파 | Мэн По | Meng Po
Lady of Yaochi | 瑶池の聖女 | 요지선녀 | Владычица Яочи | Yaochi Hanımı
Yama | 閻魔 | 염라 | Яма | Yama
Chang'e | 嫦娥 | 항아 | Чанъэ | Chang'e
Hou Yi | 后羿 | 후예 | Хоу И | Hou Yi
Mazu | 媽祖 | 마조 | Мацзу | Mazu
Brastok | ブラストック | 브라스톡 | Брасток | Brastok
Sirelle | シレル | 시렐 | Сирель | Sirelle
Gorrund | ゴルンド | 고룬드 | Горрунд | Gorrund
Tessarin | テッサリン | 테사린 | Тессарин | Tessarin
Princess Longji | 龍吉公主 | 용길공주 | Принцесса Лунцзи | Prenses Longji
Lady Shiji | 石磯娘娘 | 석기낭랑 | Госпожа Шицзи | Shiji Hanım
Ran Deng | 燃灯 | 연등 | Жань Дэн | Ran Deng
Nuwa | 女媧 | 여와 | Нюйва | Nuwa
Quennard | クエナード | 퀘나드 | Квеннард | Quennard
Qinglong | 青龍 | 청룡 | Цинлун | Qinglong
Baihu | 白虎 | 백호 | Байху | Baihu
Zhuque | 朱雀 | 주작 | Чжуцюэ | Zhuque
Xuanwu | 玄武 | 현무 | Сюаньу | Xuanwu
Amaterasu | 天照 | 아마테라스 | Аматэрасу | Amaterasu
Tsukuyomi | 月読 | 츠쿠요미 | Цукуёми | Tsukuyomi
Susanoo | 須佐之男 | 스사노오 | Сусаноо | Susanoo
Kagutsuchi | 迦具土 | 카구츠치 | Кагуцути | Kagutsuchi
Seoritsuhime | 瀬織津姫 | 세오리츠히메 | Сэорицухимэ | Seoritsuhime
Oyamatsumi | 大山祇 | 오오야마츠미 | Оямацуми | Oyamatsumi
Izanami | 伊邪那美 | 이자나미 | Идзанами | Izanami
Izanagi | 伊邪那岐 | 이자나기 | Идзанаги | Izanagi
Takemikazuchi | 建御雷 | 타케미카즈치 | Такэмикадзути | Takemikazuchi
Bishamonten | 毘沙門天 | 비사문천 | Бисямонтэн | Bishamonten
Yuki-onna | 雪女 | 설녀 | Юки-онна | Yuki-onna
Inugami | 犬神 | 이누가미 | Инугами | Inugami
Kiyohime | 清姫 | 키요히메 | Киёхимэ | Kiyohime
Makami | 真神 | 마카미 | Маками | Makami
Orochi | 八岐大蛇 | 오로치 | Ороти | Orochi
Inari | 稲荷 | 이나리 | Инари | Inari
Pumpkin Girl | 南瓜の少女 | 호박 소녀 | Тыквенная девочка | Balkabağı Kızı
Candy Girl | お菓子の少女 | 사탕 소녀 | Конфетная девочка | Şeker Kız
Kaitabha | カイタバ | 카이타바 | Кайтабха | Kaitabha
Asura | 阿修羅 | 아수라 | Асура | Asura
Indra | インドラ | 인드라 | Индра | İndra
Vishnu | ヴィシュヌ | 비슈누 | Вишну | Vişnu
Shiva | シヴァ | 시바 | Шива | Şiva
Brahma | ブラフマー | 브라흐마 | Брахма | Brahma
Brennic | ブレニック | 브레닉 | Бренник | Brennic
Halvorsk | ハルヴォルスク | 할보르스크 | Хальворск | Halvorsk
Moon Bear | 月の熊 | 달곰 | Лунный медведь | Ay Ayısı
Dorvanek | ドルヴァネク | 도르바넥 | Дорванек | Dorvanek
Garuda | ガルダ | 가루다 | Гаруда | Garuda
Father Frost | 霜の翁 | 서리 할아버지 | Дед Мороз | Ayaz Dede
Gold | ゴールド | 골드 | Золото | Altın
Every new level costs some. | どのレベルアップにも必要。 | 레벨을 올릴 때마다 필요하다. | Для каждого нового уровня. | Her yeni seviye için gerekir.
Diamond | ダイヤ | 다이아몬드 | Алмаз | Elmas
Rare and sought after. | 珍しく、誰もが欲しがる。 | 귀해서 누구나 탐낸다. | Редок и желанен. | Nadir ve aranan.
Star Dust | 星の塵 | 별가루 | Звёздная пыль | Yıldız Tozu
Makes heroes stronger. | 英雄を強くする。 | 영웅을 강화한다. | Делает героев сильнее. | Kahramanları güçlendirir.
Iron Ore | 鉄鉱石 | 철광석 | Железная руда | Demir Cevheri
Makes all your gear stronger. | 装備を強くする。 | 장비를 강화한다. | Делает снаряжение сильнее. | Donanımını güçlendirir.
Rune Ink | ルーンの墨 | 룬 잉크 | Рунные чернила | Rün Mürekkebi
Makes magic cards stronger. | 魔法カードを強くする。 | 마법 카드를 강화한다. | Делает магические карты сильнее. | Büyü kartlarını güçlendirir.
Honeydew | 甘露 | 꿀이슬 | Медовая роса | Bal Çiyi
Fairies love it, and it makes them stronger. | 妖精の大好物。飲むと強くなる。 | 요정이 아주 좋아하고, 먹으면 강해진다. | Феи её обожают и становятся сильнее. | Periler ona bayılır ve güçlenir.
Thirty of them bring this hero to you. | 30個集めると、この英雄が来る。 | 서른 개를 모으면 이 영웅이 온다. | Соберите тридцать, и герой придёт к вам. | Otuzunu topla, bu kahraman sana gelsin.
Slime | スライム | 슬라임 | Слизень | Balçık
Wolf | 狼 | 늑대 | Волк | Kurt
Imp | 小悪魔 | 임프 | Бес | İblisçik
Bristleback | 剛毛猪 | 뻣뻣털 멧돼지 | Щетиноспин | Dikensırt
Sapling | 若木 | 어린나무 | Деревце | Fidan
Old Treant | 老樹人 | 늙은 나무정령 | Старый лесовик | Yaşlı Ağaçadam
Sand Scorpion | 砂サソリ | 모래전갈 | Песчаный скорпион | Kum Akrebi
Mummy | ミイラ | 미라 | Мумия | Mumya
Shade Seller | 日陰売り | 그늘 장수 | Торговец тенью | Gölge Satıcısı
Dune Archer | 砂丘の射手 | 사막 궁수 | Стрелок дюн | Kumul Okçusu
Rock Crab | 岩ガニ | 바위게 | Каменный краб | Kaya Yengeci
Reef Guard | 礁の番人 | 암초 파수꾼 | Страж рифа | Resif Muhafızı
Ink Squid | 墨イカ | 먹물오징어 | Чернильный кальмар | Mürekkep Balığı
Snowman | 雪だるま | 눈사람 | Снеговик | Kardan Adam
Snow Sprite | 雪の精 | 눈 정령 | Снежный дух | Kar Cini
Yeti | イエティ | 예티 | Йети | Yeti
Ice Porter | 氷運び | 얼음 짐꾼 | Ледонос | Buz Taşıyıcı
Yeti Cub | 子イエティ | 새끼 예티 | Детёныш йети | Yavru Yeti
Empty Armour | 空っぽの鎧 | 빈 갑옷 | Пустые доспехи | İçi Boş Zırh
Gargoyle | ガーゴイル | 가고일 | Горгулья | Gargoyl
Lamp Ghost | ランプの幽霊 | 등불 유령 | Призрак лампы | Lamba Hayaleti
Powder Imp | 火薬小僧 | 화약 임프 | Пороховой бес | Barut İblisi
Salamander | 火蜥蜴 | 불도마뱀 | Саламандра | Semender
Lava Thrower | 溶岩投げ | 용암 투척자 | Метатель лавы | Lav Atan
Ember Egg | 熾火の卵 | 불씨 알 | Тлеющее яйцо | Köz Yumurtası
Skeleton | 骸骨 | 해골 | Скелет | İskelet
Ghoul | グール | 구울 | Гуль | Gulyabani
Gravedigger | 墓掘り | 무덤지기 | Могильщик | Mezarcı
Wight | 亡者 | 망령 | Умертвие | Hortlak
Toadstool | 毒キノコ | 독버섯 | Поганка | Zehirli Mantar
Puffball | ホコリタケ | 먼지버섯 | Дождевик | Puf Mantarı
Morel Brute | アミガサ大男 | 곰보버섯 거한 | Громила-сморчок | Kuzugöbeği Azmanı
Button Cap | ボタン茸 | 단추버섯 | Опёнок | Düğme Mantar
Bubble | 泡 | 거품 | Пузырь | Kabarcık
Twin Slime | 双子スライム | 쌍둥이 슬라임 | Двойной слизень | İkiz Balçık
Half Twin | 双子の半身 | 반쪽 쌍둥이 | Половинка | Yarım İkiz
Acid Slime | 酸スライム | 산성 슬라임 | Кислотный слизень | Asit Balçığı
Clay Soldier | 土の兵 | 흙 병사 | Глиняный солдат | Kil Asker
Boulder Roller | 岩転がし | 바위 굴리기 | Толкатель валунов | Kaya Yuvarlayan
Stone Golem | 石のゴーレム | 돌 골렘 | Каменный голем | Taş Golem
Gorge Bat | 谷コウモリ | 협곡 박쥐 | Летучая мышь | Kanyon Yarasası
Brood Spider | 抱卵グモ | 알 품은 거미 | Паучиха-наседка | Kuluçka Örümceği
Owl Hunter | 梟の狩人 | 올빼미 사냥꾼 | Сова-охотник | Avcı Baykuş
Jester | 道化師 | 광대 | Шут | Soytarı
Stilt Imp | 竹馬の小悪魔 | 죽마 임프 | Бес на ходулях | Uzunbacak İblis
Bandmaster | 楽隊長 | 악대장 | Капельмейстер | Bandocu
Tadpole | オタマジャクシ | 올챙이 | Головастик | İribaş
Bog Guard | 沼の番人 | 늪 파수꾼 | Болотный страж | Bataklık Muhafızı
Marsh Witch | 沼の魔女 | 습지 마녀 | Болотная ведьма | Bataklık Cadısı
Cocoon | 繭 | 고치 | Кокон | Koza
Dust Moth | 塵の蛾 | 먼지나방 | Пыльная моль | Toz Güvesi
Firefly | 蛍 | 반딧불이 | Светлячок | Ateş Böceği
Spider Mine | クモ地雷 | 거미 지뢰 | Мина-паук | Örümcek Mayın
Clockwork Knight | ゼンマイ騎士 | 태엽 기사 | Заводной рыцарь | Kurmalı Şövalye
Cannon Cart | 大砲車 | 대포 수레 | Пушечная тележка | Top Arabası
Wolf Rider | 狼乗り | 늑대 기수 | Волчий наездник | Kurt Binicisi
Harpy | ハーピー | 하피 | Гарпия | Harpi
Storm Ram | 嵐の羊 | 폭풍 숫양 | Штормовой баран | Fırtına Koçu
Briar | 茨 | 찔레 | Шиповник | Yabangülü
Snapper | かみつき草 | 덥석풀 | Кусака | Kapan Çiçeği
Satyr Piper | サテュロスの笛吹き | 사티로스 피리꾼 | Сатир-флейтист | Satir Kavalcı
Thorn Bud | 棘のつぼみ | 가시 꽃봉오리 | Колючий бутон | Diken Tomurcuğu
Ash Hound | 灰の猟犬 | 재의 사냥개 | Пепельный пёс | Kül Tazısı
War Drummer | 太鼓兵 | 전쟁 북꾼 | Барабанщик | Savaş Davulcusu
Axe Dancer | 斧の舞手 | 도끼 무희 | Танцор с топором | Balta Dansçısı
Siege Guard | 攻城兵 | 공성 호위병 | Осадный страж | Kuşatma Muhafızı
Wall Ram | 城壁破り | 성벽 충차 | Таран | Koçbaşı
Standard Bearer | 旗手 | 기수 | Знаменосец | Sancaktar
Your wall is mine! | この城壁は俺のものだ！ | 이 성벽은 내 것이다! | Ваша стена — моя! | Surunuz benim!
Gatebreaker | 門破り | 성문 파괴자 | Вратолом | Kapı Kıran
Out of the way, twig! | どけ、ひよっこ！ | 비켜라, 잔가지야! | Прочь, прутик! | Çekil yoldan, çırpı!
Tusk Captain | 牙の隊長 | 엄니 대장 | Капитан Клык | Kaptan Sivridiş
We were here before your road. | 道ができる前から、ここは我らの地だ。 | 너희 길이 나기 전부터 우리가 있었다. | Мы жили здесь ещё до вашей дороги. | Yolunuzdan önce biz buradaydık.
My nose still hurts. | 鼻がまだ痛い。 | 아직도 코가 아프다. | Нос до сих пор болит. | Burnum hâlâ acıyor.
The Same Pack Leader | いつもの群れの長 | 또 그 우두머리 | Тот же вожак стаи | Aynı Sürü Lideri
You weren't at home. I took the door. | ご不在でしたので、扉をいただきました。 | 안 계셔서 문을 가져갑니다. | Вас не было дома. Я взяла дверь. | Evde yoktunuz. Kapıyı aldım.
Parcel Fairy | 小包の妖精 | 소포 요정 | Фея посылок | Paket Perisi
You never heard me. | 何も聞こえなかっただろう。 | 아무 소리도 못 들었지? | Вы меня не слышали. | Beni hiç duymadınız.
Master Slick | ぬるぬる親方 | 미끌 대장 | Мастер Скользь | Kaygan Usta
The better to steal your gate! | おまえの門をよく盗めるようにさ！ | 네 성문을 더 잘 훔치려고 그러지! | Чтобы лучше красть ворота! | Kapını daha iyi aşırmak için!
Granny Wolf | おおかみばあさん | 늑대 할머니 | Бабушка Волчица | Kurt Nine
Heads down! On two! | 頭を低く！一、二で突撃！ | 머리 숙여! 둘에 돌격! | Головы вниз! На счёт два! | Kafalar aşağı! İki deyince!
Ram Sergeant | 雄羊軍曹 | 숫양 하사 | Сержант Баран | Koç Çavuş
Pack Leader | 群れの長 | 무리의 우두머리 | Вожак стаи | Sürü Lideri
The pack is hungry. | 群れは腹ぺこだ。 | 무리가 배고프다. | Стая голодна. | Sürü aç.
Old Fang | 老いた牙 | 늙은 송곳니 | Старый Клык | Yaşlı Diş
I was an acorn when your king was a boy. | お前の王が子供の頃、わしはどんぐりだった。 | 너희 왕이 꼬마일 때 나는 도토리였다. | Я был жёлудем, когда ваш король был мальчишкой. | Kralınız çocukken ben bir palamuttum.
Old Oak | 古い樫 | 늙은 참나무 | Старый Дуб | Yaşlı Meşe
Ripe at last. All of you. | やっと熟したわ。みんな。 | 드디어 익었네. 모두 다. | Наконец созрели. Все. | Sonunda olgunlaştınız. Hepiniz.
Harvest Fairy | 収穫の妖精 | 수확의 요정 | Фея урожая | Hasat Perisi
One light left. | 残る灯はひとつ。 | 남은 빛은 하나. | Остался один огонёк. | Tek ışık kaldı.
Sun Eater | 日喰らい | 태양을 먹는 자 | Пожиратель солнца | Güneş Yiyen
You are standing on me. | 私の上に立っているぞ。 | 넌 내 위에 서 있다. | Ты стоишь на мне. | Üstümde duruyorsun.
Scorpion King | サソリの王 | 전갈왕 | Король скорпионов | Akrep Kralı
Four thousand years, and still no peace. | 四千年経っても、まだ静かにならぬ。 | 사천 년이 지나도 평화가 없구나. | Четыре тысячи лет, и всё нет покоя. | Dört bin yıl, hâlâ huzur yok.
Dune Pharaoh | 砂丘のファラオ | 사구의 파라오 | Фараон дюн | Kumul Firavunu
The sea remembers this shore. | 海はこの岸を覚えている。 | 바다는 이 해안을 기억한다. | Море помнит этот берег. | Deniz bu kıyıyı hatırlar.
Tide Warden | 潮の番人 | 조수의 파수꾼 | Страж прилива | Gelgit Bekçisi
Eight arms. Pick one. | 足は八本。好きなのを選べ。 | 팔이 여덟. 하나 골라라. | Восемь рук. Выбирай. | Sekiz kol. Birini seç.
Great Octopus | 大ダコ | 거대 문어 | Великий осьминог | Büyük Ahtapot
Mine. Mine. All of it mine. | わたしの。全部わたしの。 | 내 것. 내 것. 다 내 것. | Моё. Моё. Всё моё. | Benim. Benim. Hepsi benim.
Pearl Crab | 真珠ガニ | 진주게 | Жемчужный краб | İnci Yengeci
Your breath already freezes. | お前の息はもう凍っている。 | 네 숨결이 벌써 얼었다. | Твоё дыхание уже стынет. | Nefesin donuyor bile.
Frost Maw | 霜の口 | 서리 아가리 | Морозная пасть | Ayaz Ağız
Small. Warm. Soon cold. | 小さい。温かい。すぐ冷たい。 | 작다. 따뜻하다. 곧 차갑다. | Маленькие. Тёплые. Скоро холодные. | Küçük. Sıcak. Az sonra soğuk.
Frost Giant | 霜の巨人 | 서리 거인 | Ледяной великан | Buz Devi
Hold still. It will be beautiful. | 動かないで。きっと綺麗よ。 | 가만히 있어. 아름다울 거야. | Замри. Это будет красиво. | Kıpırdama. Güzel olacak.
Snow Queen | 雪の女王 | 눈의 여왕 | Снежная королева | Kar Kraliçesi
The verdict stands. | 判決は変わらぬ。 | 판결은 변치 않는다. | Приговор в силе. | Karar kesindir.
Hollow Judge | 虚ろな裁判官 | 텅 빈 재판관 | Судья-призрак | Hayalet Yargıç
… | …… | … | … | …
Stone Shell | 石の甲羅 | 돌껍질 | Каменный панцирь | Taş Kabuk
Has anyone seen my… | 誰か見なかったか、私の…… | 누가 못 봤나, 내… | Никто не видел мою… | Gören var mı, benim…
Headless Knight | 首なし騎士 | 머리 없는 기사 | Безголовый рыцарь | Başsız Şövalye
Everything burns in the end. | いずれすべて燃える。 | 결국 모두 불탄다. | В конце всё сгорает. | Sonunda her şey yanar.
Ember Lord | 熾火の王 | 불씨 군주 | Владыка углей | Köz Lordu
Again? Gladly. | もう一度？喜んで。 | 또? 기꺼이. | Ещё раз? С радостью. | Yine mi? Seve seve.
Phoenix | 不死鳥 | 불사조 | Феникс | Anka
I felt your footsteps. Every one. | 足音はすべて感じていた。 | 너희 발소리를 하나하나 느꼈다. | Я чуял каждый ваш шаг. | Her adımını hissettim.
Lava Serpent | 溶岩の大蛇 | 용암 뱀 | Лавовый змей | Lav Yılanı
Rest now. All of you. | もう休め。みんな。 | 이제 쉬어라. 모두. | Отдыхайте. Все. | Artık dinlenin. Hepiniz.
Grave King | 墓の王 | 무덤의 왕 | Король могил | Mezar Kralı
Death is a door. I have the key. | 死は扉。鍵は私が持つ。 | 죽음은 문. 열쇠는 내게 있다. | Смерть — дверь. Ключ у меня. | Ölüm bir kapı. Anahtar bende.
Lich | リッチ | 리치 | Лич | Liç
You are on my list. | お前もリスト入りだ。 | 네 이름도 명단에 있다. | Ты в моём списке. | Listemdesin.
Breathe in, little ones. | 深く吸って、坊やたち。 | 들이마셔라, 꼬마들아. | Вдохните, малыши. | Nefes alın, küçüklerim.
Mother Spore | 胞子の母 | 포자의 어머니 | Мать-грибница | Spor Ana
I smell dinner. | 夕飯の匂いがするぞ。 | 저녁밥 냄새가 난다. | Чую ужин. | Yemek kokusu alıyorum.
Truffle Baron | トリュフ男爵 | 송로 남작 | Барон Трюфель | Trüf Baronu
The lights are singing. Listen. | 灯が歌っている。お聞き。 | 빛이 노래한다. 들어라. | Огни поют. Слушайте. | Işıklar şarkı söylüyor. Dinle.
Glow Shaman | 光の祈祷師 | 빛의 주술사 | Светящийся шаман | Işık Şamanı
Blub. Blub. BLUB! | ぷくぷく。ぷくぷく。ぷくー！ | 보글. 보글. 보글보글! | Буль. Буль. БУЛЬ! | Blup. Blup. BLUP!
Slime King | スライムの王 | 슬라임 왕 | Король слизней | Balçık Kralı
Do mind the suit. | 服を汚さないでくれたまえ。 | 옷은 조심해 주게. | Осторожнее с костюмом. | Takım elbiseme dikkat.
Bubble Baron | 泡の男爵 | 거품 남작 | Барон Пузырь | Kabarcık Baronu
Stay. Dissolve with us. | ここにいて。一緒に溶けましょう。 | 머물러. 우리와 함께 녹자. | Останься. Растворись с нами. | Kal. Bizimle eri.
Acid Queen | 酸の女王 | 산성 여왕 | Кислотная королева | Asit Kraliçesi
STONE. BREAKS. WALL. | 石。壊す。城壁。 | 돌. 부순다. 성벽. | КАМЕНЬ. ЛОМАТЬ. СТЕНА. | TAŞ. KIRAR. SUR.
Quarry Giant | 採石場の巨人 | 채석장 거인 | Великан из карьера | Taş Ocağı Devi
This rock has my name on it. | この岩にはわしの名がある。 | 이 바위엔 내 이름이 있다. | На этой скале моё имя. | Bu kayada adım yazılı.
Dwarf King | ドワーフの王 | 드워프 왕 | Король гномов | Cüce Kral
One more blow, and it is finished. | あと一打ちで完成だ。 | 한 번만 더 치면 완성이다. | Ещё удар, и готово. | Bir darbe daha, bitti.
Rune Smith | ルーンの鍛冶師 | 룬 대장장이 | Рунный кузнец | Rün Demircisi
I could hear you for miles. | 何里も前から聞こえていた。 | 멀리서부터 너희 소리를 들었다. | Я слышал вас за много миль. | Sizi ta uzaklardan duydum.
Night Wing | 夜の翼 | 밤의 날개 | Ночное крыло | Gece Kanadı
So many legs, and all for you. | 脚がたくさん。全部あなたのため。 | 이 많은 다리가 다 널 위한 거야. | Столько ног, и все для тебя. | Bunca bacak, hepsi senin için.
Spider Queen | クモの女王 | 거미 여왕 | Королева пауков | Örümcek Kraliçesi
You are asleep. You only think you fight. | 眠っている。戦う夢を見ているだけ。 | 넌 자고 있다. 싸운다고 여길 뿐. | Ты спишь. Тебе лишь снится бой. | Uyuyorsun. Dövüştüğünü sanıyorsun.
Nightmare | 悪夢 | 악몽 | Кошмар | Kâbus
Do you have an invitation? | 招待状はお持ちかな？ | 초대장은 있으신가? | У вас есть приглашение? | Davetiyeniz var mı?
Imp Duke | 小悪魔公爵 | 임프 공작 | Герцог бесов | İblis Dükü
Catch the right one. | 本物を捕まえて。 | 진짜를 잡아 봐. | Поймай настоящую. | Doğru olanı yakala.
Shadow Dancer | 影の舞姫 | 그림자 무희 | Танцовщица теней | Gölge Dansçısı
Ladies, gentlemen, and lunch! | 紳士淑女、そして昼食の皆様！ | 신사 숙녀, 그리고 점심 여러분! | Дамы, господа и обед! | Bayanlar, baylar ve öğle yemeği!
Ringmaster | 団長 | 서커스 단장 | Директор цирка | Sirk Müdürü
Kneel. Or sink. | 跪け。さもなくば沈め。 | 무릎 꿇어라. 아니면 가라앉아라. | На колени. Или на дно. | Diz çök. Ya da bat.
Bog Emperor | 沼の皇帝 | 늪의 황제 | Болотный император | Bataklık İmparatoru
Shields up. Tongues in. | 盾を上げ、舌をしまえ。 | 방패는 위로, 혀는 안으로. | Щиты вверх. Языки внутрь. | Kalkanlar yukarı. Diller içeri.
Lizard Marshal | 蜥蜴の元帥 | 도마뱀 장군 | Маршал ящеров | Kertenkele Mareşali
Wake up, little angry ones. | 起きなさい、怒りんぼたち。 | 일어나라, 화난 꼬마들아. | Проснитесь, злючки. | Uyanın, öfkeli ufaklıklar.
Swamp Elder | 沼の長老 | 늪의 장로 | Старейшина болот | Bataklık Yaşlısı
Put out your lamps. | 灯りを消しなさい。 | 등불을 꺼라. | Погасите лампы. | Lambalarınızı söndürün.
Lady of Moths | 蛾の貴婦人 | 나방 부인 | Госпожа мотыльков | Güveler Hanımı
Hush. | 静かに。 | 쉿. | Тише. | Şşşt.
Moon Unicorn | 月の一角獣 | 달의 유니콘 | Лунный единорог | Ay Tekboynuzu
I have all night. | 夜は長い。 | 밤은 길다. | У меня вся ночь. | Gece daha uzun.
Candle King | 蝋燭の王 | 촛불 왕 | Король свечей | Mum Kralı
…TARGET: WALL. | ……目標：城壁。 | …목표: 성벽. | …ЦЕЛЬ: СТЕНА. | …HEDEF: SUR.
Rust Colossus | 錆びた巨像 | 녹슨 거상 | Ржавый колосс | Paslı Heykel
Wind from the left. Perfect. | 左から風。完璧だ。 | 왼쪽 바람. 완벽해. | Ветер слева. Идеально. | Rüzgâr soldan. Mükemmel.
(something rolls inside) | （中で何かが転がる） | (안에서 무언가 구른다) | (внутри что-то катится) | (içeride bir şey yuvarlanıyor)
Great Cannon | 巨砲 | 거대 대포 | Великая пушка | Büyük Top
Run. It is more fun. | 逃げろ。その方が楽しい。 | 도망쳐라. 그게 더 재미있다. | Беги. Так веселее. | Kaç. Daha eğlenceli.
Storm Hound | 嵐の猟犬 | 폭풍 사냥개 | Штормовой пёс | Fırtına Tazısı
The sky is a small place. | 空は狭いものだ。 | 하늘은 좁은 곳이지. | Небо — тесное место. | Gökyüzü küçük bir yer.
Feathered Serpent | 羽毛の蛇 | 깃털 뱀 | Пернатый змей | Tüylü Yılan
First the flash. Then me. | まず閃光。次に私だ。 | 번쩍이 먼저. 그다음이 나다. | Сперва вспышка. Потом я. | Önce şimşek. Sonra ben.
Thunder Rider | 雷の騎手 | 천둥 기수 | Громовой всадник | Gök Süvarisi
The ground is on my side. | 大地は私の味方だ。 | 대지는 내 편이다. | Земля на моей стороне. | Toprak benden yana.
Root Tyrant | 根の暴君 | 뿌리 폭군 | Тиран корней | Kök Tiranı
Who woke me? | わしを起こしたのは誰だ？ | 누가 날 깨웠지? | Кто меня разбудил? | Beni kim uyandırdı?
Bear King | 熊の王 | 곰왕 | Король медведей | Ayı Kralı
Roses first. Then the rest. | まず薔薇を。それから残りを。 | 장미가 먼저. 나머지는 그다음. | Сначала розы. Потом остальное. | Önce güller. Sonra gerisi.
Queen of Thorns | 茨の女王 | 가시의 여왕 | Королева шипов | Dikenler Kraliçesi
One of us was always enough. | いつもひとりで十分だった。 | 우리 중 하나면 늘 충분했다. | Одного из нас всегда хватало. | Birimiz hep yeterdi.
Cinder Twin | 灰の双子 | 재의 쌍둥이 | Пепельный близнец | Kül İkizi
Finally. Somebody who stands. | やっと、立っている者が。 | 드디어 서 있는 자가 있군. | Наконец-то кто-то устоял. | Sonunda. Ayakta duran biri.
War God | 戦神 | 전쟁신 | Бог войны | Savaş Tanrısı
Mind the sparks. | 火花に気をつけな。 | 불꽃 조심해. | Берегись искр. | Kıvılcımlara dikkat.
Furnace Smith | 炉の鍛冶師 | 용광로 대장장이 | Кузнец горнила | Ocak Demircisi
I have all the time in the world. | 時間ならいくらでもある。 | 시간은 얼마든지 있다. | Мне спешить некуда. | Benim vaktim bol.
The Last Siege | 最後の攻城者 | 최후의 공성 | Последний штурм | Son Kuşatma
I was a cub yesterday. | 昨日は子どもだった。 | 어제는 꼬마였다. | Вчера я был детёнышем. | Daha dün yavruydum.
Moon Swallower | 月を呑む者 | 달을 삼키는 자 | Глотатель луны | Ay Yutan
You have fought my servants. Good. | 部下と戦ったか。上出来だ。 | 내 부하들과 싸웠군. 좋다. | Вы бились с моими слугами. Хорошо. | Uşaklarımla dövüştünüz. Güzel.
Black Banner | 黒旗 | 검은 깃발 | Чёрное знамя | Kara Sancak
There was a sky here once. | 昔、ここにも空があった。 | 한때 여기에도 하늘이 있었다. | Когда-то здесь было небо. | Bir zamanlar burada gök vardı.
Void Star | 虚ろの星 | 공허의 별 | Звезда пустоты | Boşluk Yıldızı
Mind the floor. | 足元にご注意。 | 바닥을 조심해라. | Осторожно, пол. | Zemine dikkat.
Chaos | 混沌 | 혼돈 | Хаос | Kaos
Free! | 自由だ！ | 자유다! | Свобода! | Özgürüm!
Crystal Heart | 水晶の心臓 | 수정 심장 | Хрустальное сердце | Kristal Kalp
Egg | 卵 | 알 | Яйцо | Yumurta
Risen | 蘇りし者 | 되살아난 자 | Восставший | Dirilen
Droplet | しずく | 물방울 | Капля | Damla
Rolling Skull | 転がる頭蓋 | 구르는 해골 | Катящийся череп | Yuvarlanan Kafa
Spiderling | 子グモ | 새끼 거미 | Паучок | Yavru Örümcek
Clay Shard | 土のかけら | 흙 조각 | Глиняный осколок | Kil Parçası
Tomb Guard | 墓守 | 무덤 파수꾼 | Страж гробницы | Türbe Muhafızı
Gear Mite | 歯車虫 | 톱니 벌레 | Клещ-шестерня | Dişli Böceği
Stump | 切り株 | 그루터기 | Пень | Kütük
Lone Wolf | はぐれ狼 | 외톨이 늑대 | Одинокий волк | Yalnız Kurt
Straw Thief | 藁の怪盗 | 지푸라기 도둑 | Соломенный вор | Saman Hırsız
Straw Giant | 藁の巨人 | 지푸라기 거인 | Соломенный великан | Saman Dev
Servant | 召使い | 하인 | Слуга | Uşak
Great Snowball | 大きな雪玉 | 거대한 눈덩이 | Снежный ком | Dev Kartopu
Plughole | 排水口 | 배수구 | Слив | Delik
Battering Ram | 破城槌 | 공성추 | Таран | Koçbaşı
Seating Plan | 座席案内 | 좌석 안내 | Рассадка | Oturma Planı
Groom's Guest | 花婿の客 | 신랑 하객 | Гость жениха | Damadın Konuğu
Bride's Guest | 花嫁の客 | 신부 하객 | Гость невесты | Gelinin Konuğu
Fire Thrower | 火投げ | 불 투척자 | Метатель огня | Ateş Atıcı
Fire Pot | 火の壺 | 불 항아리 | Огненный горшок | Ateş Çömleği
Carpenter | 大工 | 목수 | Плотник | Marangoz
Statue | 像 | 조각상 | Статуя | Heykel
Hound | 猟犬 | 사냥개 | Гончая | Tazı
Clay Warrior | 泥の戦士 | 진흙 전사 | Глиняный воин | Kil Savaşçı
Decoy | 囮 | 미끼 | Приманка | Yem
Dragon Egg | 竜の卵 | 용의 알 | Яйцо дракона | Ejder Yumurtası
Rival | 宿敵 | 라이벌 | Соперник | Rakip
Training Dummy | 訓練人形 | 훈련용 허수아비 | Учебный манекен | Talim Kuklası
Little Dummy | 小さな人形 | 작은 허수아비 | Малый манекен | Küçük Kukla
Sharp Blades | 鋭い刃 | 날카로운 칼날 | Острые клинки | Keskin Bıçaklar
Thick Skin | 厚い皮 | 두꺼운 가죽 | Толстая кожа | Kalın Deri
Bright Minds | 冴えた頭 | 명석한 머리 | Светлые умы | Parlak Zihinler
Nimble Hands | 器用な手 | 재빠른 손 | Проворные руки | Becerikli Eller
The Tower's Favour | 塔の寵愛 | 탑의 총애 | Милость башни | Kulenin Lütfu
Bare Chests | もろ肌脱ぎ | 맨가슴 | Без доспехов | Zırhsız Cesaret
Racing Thoughts | 頭の回転 | 번뜩이는 생각 | Бег мыслей | Hızlı Düşünceler
Stone Armour | 石の鎧 | 돌 갑옷 | Каменная броня | Taş Zırh
Dancing Feet | 踊る足 | 춤추는 발 | Пляшущие ноги | Dans Eden Ayaklar
Keen Eyes | 鋭い目 | 예리한 눈 | Зоркие глаза | Keskin Gözler
Veil of Light | 光のヴェール | 빛의 베일 | Вуаль света | Işık Örtüsü
Hot Blood | 熱血 | 뜨거운 피 | Горячая кровь | Sıcak Kan
Head Start | 先行 | 한발 먼저 | Фора | Bir Adım Önde
Old Wound | 古傷 | 오랜 상처 | Старая рана | Eski Yara
Late Guest | 助っ人 | 늦은 손님 | Поздний гость | Geciken Konuk
One More Breath | 最後の力 | 마지막 숨결 | Ещё один вздох | Bir Nefes Daha
Sealed Graves | 封じられた墓 | 봉인된 무덤 | Запечатанные могилы | Mühürlü Mezarlar
Turned Coat | 寝返り | 변절 | Перебежчик | Dönek
Plain Folk | 普通の人々 | 평범한 사람들 | Простой люд | Sıradan Halk
Free Will | 自由意志 | 자유 의지 | Свобода воли | Özgür İrade
All in Light | すべて光の中 | 모두 빛 속에 | Всё на свету | Hepsi Işıkta
Burning Air | 燃える空気 | 타는 공기 | Горящий воздух | Yanan Hava
Dragon of Mercy | 慈悲の竜 | 자비의 용 | Дракон милости | Merhamet Ejderi
Dragon of Wrath | 怒りの竜 | 분노의 용 | Дракон гнева | Gazap Ejderi
No Mercy | 容赦なし | 무자비 | Без пощады | Acımak Yok
Thin Air | 薄い空気 | 희박한 공기 | Разрежённый воздух | Seyrek Hava
The Tower Bows | 塔が跪く | 고개 숙인 탑 | Башня кланяется | Kule Boyun Eğer
Warm Hands | 温かい手 | 따뜻한 손 | Тёплые руки | Sıcak Eller
Home Ground | 地の利 | 안방의 이점 | Родная земля | Kendi Sahası
Empty Walls | 無人の城壁 | 빈 성벽 | Пустые стены | Boş Surlar
Wet Powder | 湿った火薬 | 젖은 화약 | Сырой порох | Islak Barut
Sealed Hand | 封じられた手札 | 봉인된 손패 | Запечатанная рука | Mühürlü El
Sleepy Fairies | 眠い妖精 | 졸린 요정들 | Сонные феи | Uykulu Periler
Early Hour | 早朝 | 이른 시간 | Ранний час | Erken Saat
Quick Start | 好スタート | 빠른 시작 | Быстрый старт | Hızlı Başlangıç
Old Stones | 古い石 | 오래된 돌 | Старые камни | Eski Taşlar
Guest of Honour | 賓客 | 귀빈 | Почётный гость | Onur Konuğu
Fair Blows | 公平な一撃 | 공정한 일격 | Честные удары | Eşit Vuruşlar
Sharp Day | 猛攻の日 | 날 선 날 | День ударов | Keskin Gün
Long Day | 長い日 | 긴 하루 | Долгий день | Uzun Gün
Day of Shields | 盾役の日 | 방패의 날 | День щитов | Kalkan Günü
Shield Wall | 盾の壁 | 방패벽 | Стена щитов | Kalkan Duvarı
Cold Steel | 白刃戦 | 백병전 | Холодная сталь | Soğuk Çelik
Clear View | 開けた視界 | 탁 트인 시야 | Ясный обзор | Açık Görüş
Charged Air | 魔力の満ちる地 | 마력 어린 공기 | Воздух искрит | Büyülü Hava
Long Fight | 長期戦 | 긴 싸움 | Долгий бой | Uzun Savaş
Hour of Earth | 地の刻 | 대지의 시간 | Час земли | Toprak Saati
Hour of Water | 水の刻 | 물의 시간 | Час воды | Su Saati
Hour of Fire | 火の刻 | 불의 시간 | Час огня | Ateş Saati
Hour of Wind | 風の刻 | 바람의 시간 | Час ветра | Rüzgâr Saati
Hour of Light | 光の刻 | 빛의 시간 | Час света | Işık Saati
Hour of Darkness | 闇の刻 | 어둠의 시간 | Час тьмы | Karanlık Saati
Equals | 互角 | 대등 | Равные | Eşitler
Day of Winds | 風の日 | 바람의 날 | День ветров | Rüzgâr Günü
Sundown | 日暮れ | 해 질 녘 | Закат | Gün Batımı
Underdog | 劣勢の意地 | 약자의 반란 | Тёмная лошадка | Zayıfın Günü
Thorny Ground | 棘の地 | 가시밭 | Колючая земля | Dikenli Toprak
Stance | 構え | 자세 | Стойка | Duruş
Fights in two ways, as the moment asks. | 時に応じ、二通りに戦う。 | 때에 따라 두 가지로 싸운다. | Бьётся двумя способами — по обстановке. | Duruma göre iki türlü dövüşür.
Fury | 激怒 | 격노 | Ярость | Öfke
Grows stronger as the battle goes on. | 戦うほど強くなる。 | 싸울수록 강해진다. | Крепнет по ходу боя. | Savaş sürdükçe güçlenir.
Mark | 刻印 | 표식 | Метка | İşaret
Marks enemies and strikes the marked harder. | 印をつけ、印の敵を強く打つ。 | 적에게 표식을 남기고 더 세게 친다. | Метит врагов и бьёт помеченных сильнее. | Düşmanı işaretler, işaretliye sert vurur.
Aura | オーラ | 오라 | Аура | Aura
Strengthens all who fight nearby. | 近くで戦う皆を強くする。 | 가까이서 싸우는 모두를 강화한다. | Усиливает всех, кто бьётся рядом. | Yakınında dövüşen herkesi güçlendirir.
Blessing | 祝福 | 축복 | Благословение | Kutsama
Makes allies stronger for a while. | しばらく味方を強くする。 | 잠시 아군을 강화한다. | На время усиливает союзников. | Dostları bir süre güçlendirir.
Reflex | 反射神経 | 반사 신경 | Рефлекс | Refleks
Dodges blows and makes use of it. | 攻撃を避け、隙をつく。 | 공격을 피하고 틈을 노린다. | Уклоняется и пользуется этим. | Darbeden kaçar, fırsatı kullanır.
Counter | 反撃 | 반격 | Ответ | Karşı Vuruş
Answers blows with blows. | 打たれたら打ち返す。 | 맞으면 되받아친다. | Отвечает ударом на удар. | Darbeye darbeyle karşılık verir.
Unbroken | 不屈 | 꺾이지 않음 | Несломленный | Yılmaz
Withstands what would fell others. | 普通なら倒れる攻撃に耐える。 | 남들이 쓰러질 공격을 버틴다. | Выдержит то, что свалит других. | Ölümcül darbelere dayanır.
Rebirth | 転生 | 환생 | Перерождение | Yeniden Doğuş
Rises again after falling. | 倒れても立ち上がる。 | 쓰러져도 다시 일어난다. | Встаёт вновь после гибели. | Düştükten sonra yine kalkar.
Shield | シールド | 보호막 | Щит | Kalkan
A shield stops blows until it breaks. | 壊れるまで攻撃を防ぐシールドを張る。 | 깨질 때까지 공격을 막는 보호막을 친다. | Щит держит удары, пока не сломается. | Kalkan kırılana dek darbeleri tutar.
Sweep | 薙ぎ払い | 휩쓸기 | Взмах | Savuruş
Cuts through everyone ahead. | 前方の敵を斬る。 | 앞의 모두를 벤다. | Рубит всех впереди. | Öndeki herkesi biçer.
Slam | 叩きつけ | 내려찍기 | Сокрушение | Çarpma
A heavy blow that shakes the ground. | 大地を揺らす重い一撃。 | 땅을 흔드는 묵직한 일격. | Тяжкий удар, сотрясающий землю. | Yeri sarsan ağır bir darbe.
Blast | 爆発 | 폭발 | Взрыв | Patlama
Bursts among the enemies. | 敵の中で弾ける。 | 적들 사이에서 터진다. | Взрывается среди врагов. | Düşmanın ortasında patlar.
Storm | 嵐 | 폭풍 | Буря | Fırtına
Strikes all around, again and again. | 周囲を何度も打つ。 | 주위를 거듭 친다. | Бьёт вокруг снова и снова. | Çevresine tekrar tekrar vurur.
Whirl | 旋回 | 회전 | Вихрь | Dönen Darbe
Whirls through the enemies. | 敵の中を回り抜ける。 | 적 사이를 돌며 벤다. | Кружит среди врагов. | Dönerek düşmanları biçer.
Wave | 波 | 파도 | Волна | Dalga
A wave rolls over the field. | 波が戦場を渡る。 | 파도가 전장을 휩쓴다. | Волна катится по полю. | Alanı bir dalga süpürür.
Beam | 光線 | 광선 | Луч | Işın
Burns a line across the field. | 戦場に一筋の炎を引く。 | 전장에 한 줄기 불을 긋는다. | Прожигает черту через поле. | Alanda bir çizgi yakar.
Volley | 斉射 | 일제사격 | Залп | Yaylım
Many shots at many enemies. | 多くの敵に多くの矢。 | 많은 적에게 많은 화살. | Много выстрелов по многим. | Pek çok düşmana pek çok atış.
Charge | 突撃 | 돌격 | Натиск | Hücum
Rushes at the enemy and strikes. | 敵に突進し、打つ。 | 적에게 달려들어 친다. | Мчится на врага и бьёт. | Düşmana atılır ve vurur.
Leap | 跳躍 | 도약 | Прыжок | Sıçrayış
Lands among the enemies and strikes all around. | 敵の真ん中に降り、周りをまとめて打つ。 | 적 한가운데로 뛰어들어 주위를 모두 친다. | Приземляется среди врагов и бьёт всех вокруг. | Düşmanların ortasına iner, çevresindekilere vurur.
Blink | 瞬間移動 | 순간이동 | Скачок | Işınlanma
Appears behind the weakest enemy. | 最も弱い敵の背後に現れる。 | 가장 약한 적의 뒤에 나타난다. | Возникает за слабейшим врагом. | En zayıf düşmanın ardında belirir.
Execution | 処刑 | 처형 | Казнь | İnfaz
Ends the weakened at once. | 弱った者を即座に倒す。 | 약해진 적을 바로 처치한다. | Сразу добивает ослабших. | Zayıflamışı anında bitirir.
Drain | 吸収 | 흡수 | Похищение жизни | Can Çalma
Takes others' life for its own. | 相手の命を己のものにする。 | 상대의 체력을 제 것으로 삼는다. | Забирает чужую жизнь себе. | Başkalarının canını kendine alır.
Healing | 治癒 | 치유 | Исцеление | Şifa
Heals allies. | 味方を癒す。 | 아군을 치유한다. | Лечит союзников. | Dostları iyileştirir.
Weakens an enemy and wears it down. | 敵を弱らせ、すり減らす。 | 적을 약화시키고 체력을 갉아먹는다. | Ослабляет и изматывает врага. | Düşmanı zayıflatır ve yıpratır.
Shadow | 影 | 그림자 | Тень | Gölge
Vanishes from the enemies' sight. | 敵の目から消える。 | 적의 눈에서 사라진다. | Исчезает с глаз врагов. | Düşmanın gözünden kaybolur.
Summoning | 召喚 | 소환 | Призыв | Çağrı
Calls help to the field. | 戦場に助けを呼ぶ。 | 전장에 지원을 부른다. | Зовёт подмогу на поле. | Savaşa yardım çağırır.
Command | 号令 | 명령 | Приказ | Emir
Tells the summoned what to do. | 手下に命令を下す。 | 소환수에게 명령한다. | Говорит призванным, что делать. | Çağrılanlara ne yapacağını söyler.
Roar | 咆哮 | 포효 | Рёв | Kükreme
Stuns and frightens. | 気絶させ、怯えさせる。 | 기절시키고 겁을 준다. | Оглушает и пугает. | Sersemletir ve korkutur.
Bite | 噛みつき | 물기 | Укус | Isırık
Takes a good part of its prey's life in one bite. | 一かみで獲物の体力を大きく奪う。 | 한 번 물면 먹이의 체력을 크게 빼앗는다. | Одним укусом отнимает немалую часть здоровья жертвы. | Tek ısırıkta avının canından büyük bir parça koparır.
Flight | 飛行 | 비행 | Полёт | Uçuş
Flies over walls and traps. | 壁と罠を飛び越える。 | 벽과 함정을 날아 넘는다. | Летит над стенами и ловушками. | Surların ve tuzakların üstünden uçar.
Leaves an egg and hatches again. | 卵を残し、また孵る。 | 알을 남기고 다시 깨어난다. | Оставляет яйцо и вылупляется вновь. | Yumurta bırakır, ondan yine doğar.
Off Balance | よろめき | 휘청임 | Потеря равновесия | Denge Kaybı
Whoever steps out of its beam finds it wide open. | 光線をかわせば、敵がすきだらけに！ | 광선을 피하면 적이 빈틈투성이가 된다. | Кто уйдёт из-под луча, застанет врага беззащитным. | Işınından kaçan onu savunmasız bulur.
Deep Breath | 深呼吸 | 깊은 숨 | Глубокий вдох | Derin Nefes
A card used while it breathes in chokes it, and leaves it wide open. | 息を吸う間にカードを使えば、敵がむせてすきだらけに！ | 숨을 들이쉴 때 카드를 쓰면 적이 사레들려 빈틈투성이가 된다. | Сыграйте карту на вдохе врага: он поперхнётся и будет беззащитен. | Nefes alırken kullanılan kart onu boğar ve savunmasız bırakır.
Curious Herd | 見とれる群れ | 넋 나간 무리 | Любопытное стадо | Meraklı Sürü
Swelling | ふくらみ | 부풀기 | Раздувание | Şişme
It swells as it breathes in. Burst it late with a card: more damage! | 息を吸うたび膨張。カードが遅いほど、派手に破裂！ | 숨을 들이쉬며 부푼다. 카드가 늦을수록 세게 터진다. | На вдохе он раздувается. Чем позже карта, тем сильнее он лопнет. | Nefes aldıkça şişer. Kart ne kadar geç gelirse o kadar sert patlar.
Walk | 歩み | 걸음 | Поступь | Yürüyüş
Goes its own way. | 我が道を行く。 | 제 길을 간다. | Идёт своим путём. | Kendi yolunda yürür.
His shield adds to every blow. Once a battle he rises again. | シールドの分だけ攻撃が強まり、一度だけ復活する。 | 보호막이 공격에 힘을 더하고, 쓰러져도 한 번은 되살아난다. | Щит усиливает каждый удар. Раз за бой Фрейр воскресает. | Kalkanı her vuruşa güç katar. Savaşta bir kez dirilir.
Cuts all ahead; part of the damage becomes his shield. | 前方の敵をなぎ払い、ダメージの一部がシールドになる。 | 앞의 적을 모두 베고, 피해 일부가 보호막이 된다. | Рубит всех впереди; часть урона становится его щитом. | Önündekileri biçer; hasarın bir kısmı ona kalkan olur.
Shields all allies and fills your burst: your gun rages. | 味方全員にシールドを与え、バーストを満たす。銃が3連射になる。 | 모두에게 보호막을 주고 버스트를 채운다. 총이 세 발씩 쏜다. | Даёт щит союзникам и заряжает беглый огонь: ружьё бьёт тремя пулями. | Dostlara kalkan verir; seri atışın dolar ve başlar.
Allies gain critical power, and more with every fourth arrow. | 味方の会心の威力が上がり、矢4本ごとにさらに上がる。 | 아군 치명타 위력 증가, 네 번째 화살마다 더 오른다. | Криты союзников сильнее, каждая четвёртая стрела добавляет ещё. | Dostların kritik gücü artar; her dördüncü okta daha da.
Three arrows fall from the sky: they hurt enemies and bless allies. | 空から3本の矢が落ち、敵を傷つけ味方を祝福する。 | 하늘에서 화살 셋이 떨어져 적을 치고 아군을 축복한다. | Три стрелы падают с неба: ранят врагов и благословляют союзников. | Gökten üç ok düşer: düşmanı yaralar, dostu kutsar.
Your gun rages, and for a while his arrows go through everybody. | 銃が3連射になり、しばらく矢が敵を貫く。 | 총이 세 발씩 쏘고, 잠시 화살이 적을 꿰뚫는다. | Ружьё бьёт тремя пулями, а стрелы героя на время пронзают всех. | Seri atışın başlar; okları bir süre herkesi deler.
On the ground, he leaps at every new enemy at once. | 地上では新しい敵にすぐさま飛びかかる。 | 땅에서는 새로운 적에게 곧바로 뛰어든다. | На земле сразу прыгает на каждого нового врага. | Yerdeyken her yeni düşmanın üzerine hemen atlar.
His staff falls ahead, and twice more if anybody still stands. | 如意棒を前に振り下ろし、まだ立つ敵がいればあと2回。 | 여의봉으로 앞을 내리치고, 남은 적이 있으면 두 번 더. | Посох падает вперёд, а если кто-то устоял — ещё дважды. | Asasını öndekilere indirir; ayakta kalan varsa iki kez daha.
On the ground, at least seven copies of himself fight beside him for a while. | 地上では、7体以上の分身がしばらく共に戦う。 | 땅에서는 분신이 일곱 이상 나와 잠시 함께 싸운다. | На земле рядом недолго бьются не меньше семи его двойников. | Yerdeyken en az yedi kopyası bir süre yanında savaşır.
His hits mark enemies; when one of them dies, he grows stronger. | 攻撃で印をつけ、印のある敵が倒れると強くなる。 | 맞은 적에게 표식을 남기고, 그 적이 죽으면 강해진다. | Его удары метят врагов; с гибелью помеченного он сильнее. | Vurduklarını işaretler; işaretli biri ölünce güçlenir.
Bewitches an enemy: a monster that then touches another dies and bursts. | 敵を惑わす。魔物なら、他の敵に触れると爆発して死ぬ。 | 적을 홀린다. 괴물이면 동료와 닿을 때 터져 죽는다. | Околдовывает врага: чудовище, коснувшись своих, умрёт и взорвётся. | Düşmanı büyüler; canavarsa arkadaşına değince ölür, patlar.
A burning band across the field marks all in it. | 戦場を横切る炎の帯が、中の敵を焼いて印をつける。 | 불타는 띠가 전장을 가로질러 안의 적을 태우고 표식을 남긴다. | Горящая полоса поперёк поля метит всех, кто в ней. | Alanı kesen yanan bir şerit içindekileri işaretler.
Her attacks heal the wounded. | 攻撃するたび、傷ついた味方を癒す。 | 공격할 때마다 다친 아군을 치유한다. | Её атаки лечат раненых. | Saldırıları yaralıları iyileştirir.
A song that heals all allies three times. | 歌で味方全員を3回癒す。 | 노래로 모두를 세 번 치유한다. | Песня трижды лечит всех союзников. | Şarkısı tüm dostları üç kez iyileştirir.
Revives an ally with 1 health and a shield. | 味方を体力1とシールドつきで蘇らせる。 | 아군을 체력 1과 보호막으로 되살린다. | Возвращает павшего с единицей здоровья и щитом. | Düşen dostu 1 can ve kalkanla diriltir.
While she lives, allies suffer less. When she falls, they call her back. | 彼女がいる間は味方の傷が浅く、倒れても仲間が呼び戻す。 | 살아 있는 동안 아군의 피해가 줄고, 쓰러지면 동료가 되살린다. | Пока она жива, урон союзникам меньше; павшую они вернут. | O yaşarken dostlar az yara alır; düşerse onu geri çağırırlar.
Sets up a statue of herself, at which the enemies strike. | 自分の像を立て、敵の攻撃を引きつける。 | 자신의 석상을 세워 적의 공격을 끌어온다. | Ставит свою статую, и враги бьют по ней. | Kendi heykelini diker; düşmanlar ona vurur.
Five statues around the strongest enemy; everybody there is struck. | 最強の敵を5体の像で囲み、そこにいる敵を打つ。 | 가장 강한 적을 석상 다섯으로 둘러싸고 그곳의 적을 친다. | Пять статуй окружают сильнейшего врага и бьют всех, кто там. | En güçlü düşmanın çevresinde beş heykel; oradaki herkes vurulur.
Blocks often, and each block strikes the attacker. | よく防ぎ、防ぐたびに相手を打つ。 | 자주 막고, 막을 때마다 친 적을 되받아친다. | Часто блокирует, и каждый блок бьёт нападавшего. | Sık sık darbe engeller; her engelleyişi vurana hasar verir.
A burst of light strengthens allies near her and burns enemies. | 光がはじけ、近くの味方を強め、敵を焼く。 | 빛이 터져 곁의 아군을 강하게 하고 적을 태운다. | Вспышка света усиливает ближних союзников и жжёт врагов. | Işık patlar: yakındaki dostları güçlendirir, düşmanları yakar.
While she holds up her shield, nothing hurts the others. | 盾を掲げる間、他の味方は傷つかない。 | 방패를 들고 있는 동안 다른 아군은 다치지 않는다. | Пока она держит щит, остальным ничто не страшно. | Kalkanını tuttukça ötekilere hiçbir şey olmaz.
Every few attacks charge him with thunder for a great hit. | 数回攻撃するごとに雷をため、強烈な一撃を放つ。 | 몇 번 공격할 때마다 천둥을 모아 크게 때린다. | Каждые несколько атак копят гром для мощного удара. | Birkaç saldırıda gök gürültüsü toplar ve sert vurur.
His hammer flies out and back, and hurts all on its way. | 槌が飛んで戻り、道すじの敵を傷つける。 | 망치가 날아갔다 돌아오며 길목의 적을 친다. | Молот летит туда и обратно и бьёт всех на пути. | Çekici gidip döner, yolundakileri yaralar.
Full of thunder at once, and stronger for a while. | 一気に雷が満ち、しばらく強くなる。 | 단번에 천둥이 가득 차고 잠시 강해진다. | Сразу полон грома и на время сильнее. | Bir anda gök gürültüsüyle dolar, bir süre daha güçlüdür.
Every third attack sends a ray across the field. | 攻撃3回ごとに戦場を貫く光を放つ。 | 세 번째 공격마다 전장을 가르는 빛을 쏜다. | Каждая третья атака пускает луч через всё поле. | Her üçüncü saldırısı alanı boydan boya geçen bir ışındır.
One arrow, then three, then the ground there goes up in flames. | 矢を1本、次に3本放ち、最後に地面が燃える。 | 화살 하나, 다음엔 셋, 그리고 그 자리가 불타오른다. | Одна стрела, затем три, потом там вспыхивает земля. | Önce bir ok, sonra üç, sonunda orası alev alır.
The sun itself: all enemies are blinded and burnt. | 太陽そのもの。すべての敵の目をくらませ、焼く。 | 태양 그 자체. 모든 적이 눈멀고 불탄다. | Само солнце: все враги ослеплены и горят. | Güneşin ta kendisi: tüm düşmanlar kör olur ve yanar.
The lotus heals him every second and lets him rise again. | 蓮が毎秒彼を癒し、倒れてもよみがえらせる。 | 연꽃이 매초 그를 치유하고 다시 일으킨다. | Лотос лечит его каждую секунду и воскрешает. | Lotus onu her saniye iyileştirir ve yeniden kaldırır.
Three heads and six arms for a while: tougher, quicker, with fire around him. | しばらく三面六臂となり、頑丈で素早く、炎をまとう。 | 잠시 머리 셋, 팔 여섯: 더 튼튼하고 빠르며 불을 두른다. | На время три головы и шесть рук: крепче, быстрее, в огне. | Bir süre üç baş, altı kol: daha sağlam, daha hızlı, ateşler içinde.
Gives half his health and strikes all around him with it. | 体力の半分を捧げ、周りの敵を打つ。 | 체력 절반을 바쳐 주위의 적을 친다. | Отдаёт половину жизни и бьёт ею всех вокруг. | Canının yarısını verir ve onunla çevresine vurur.
Flies and hits hard, until a few hits bring him down. | 空を飛んで強く打つ。何度か攻撃を受けると落ちる。 | 날아다니며 세게 친다. 몇 번 맞으면 떨어진다. | Летает и бьёт сильно, пока его не собьют. | Uçar ve sert vurur; birkaç isabet onu yere indirir.
Fires a ray while flying. | 空中から前へ光線を放つ。 | 날 때 앞으로 광선을 쏜다. | В полёте — луч. | Uçarken öne ışın atar.
From the air he burns the field and fills your burst: your gun rages. | 空から戦場全体を焼き、バーストを満たす。銃が3連射になる。 | 하늘에서 전장을 태우고 버스트를 채운다. 총이 세 발씩 쏜다. | С воздуха жжёт поле и заряжает беглый огонь: ружьё бьёт тремя пулями. | Havadan alanı yakar; seri atışın dolar ve başlar.
Cuts near enemies behind a shield, and throws at far ones. | 近くの敵は盾を構えて斬り、遠くの敵には槍を投げる。 | 가까운 적은 방패를 들고 베고, 먼 적에게는 창을 던진다. | Ближних рубит из-за щита, в дальних мечет копьё. | Yakındakini kalkan ardında keser, uzaktakine mızrak atar.
Near, a blast that throws all back; far, a thrust through a whole line. | 近ければ爆発で吹き飛ばし、遠ければ一列を貫く。 | 가까우면 폭발로 날리고, 멀면 한 줄을 꿰뚫는다. | Вблизи взрыв отбрасывает всех, издали удар пронзает целый ряд. | Yakında herkesi savuran patlama, uzakta bütün sırayı delen hamle.
Near, a whirl of blades; far, spears fall from the sky. | 近ければ刃の旋風、遠ければ空から槍が降る。 | 가까우면 칼날의 회오리, 멀면 하늘에서 창이 떨어진다. | Вблизи вихрь клинков, издали копья падают с неба. | Yakında bıçak fırtınası, uzakta gökten mızraklar.
Spear and Shield | 槍と盾 | 창과 방패 | Копьё и щит | Mızrak ve Kalkan
Gungnir | グングニル | 궁니르 | Гунгнир | Gungnir
Storm of Spears | 槍の嵐 | 창의 폭풍 | Буря копий | Mızrak Fırtınası
Evergreen | 常緑 | 상록수 | Вечная зелень | Hep Yeşil
First Harvest | 初刈り | 첫 수확 | Первая жатва | İlk Hasat
Gift of Summer | 夏の贈り物 | 여름의 선물 | Дар лета | Yazın Armağanı
Falcon Cloak | 鷹の羽衣 | 매의 망토 | Соколиный плащ | Şahin Pelerini
Her blows also hurt those around for {3}%; {4}% of all shots miss her. | 攻撃の{3}%が周りにも飛び、敵の飛び道具の{4}%は当たらない。 | 공격의 {3}%가 주위로 튀고, 사격의 {4}%가 빗나간다. | Её удары задевают соседей на {3}%; {4}% выстрелов летят мимо неё. | Vuruşları çevreye %{3} sıçrar; atışların %{4} kadarı onu ıskalar.
Cat Chariot | 猫の戦車 | 고양이 전차 | Кошачья колесница | Kedili Araba
On the ground, she runs an enemy down: {1}% attack. All near are drawn in and held for {3} seconds. | 地上では突進して攻撃の{1}%。周りの敵を引き寄せ、{3}秒間、歩けなくする。 | 땅에서는 적에게 돌진해 공격력 {1}% 피해, 주위를 끌어당겨 {3}초 묶는다. | На земле налетает на врага ({1}% атаки), стягивает соседей и {3} сек. не даёт им идти. | Yerdeyken düşmana dalar (%{1} saldırı), yakındakileri çeker ve {3} sn yerinde tutar.
Nine Cuts | 九連斬り | 아홉 번 베기 | Девять ударов | Dokuz Kesik
Behind a shield she cuts all around her nine times, {1}% attack each. | シールドに守られ、周りを9回斬る。1回で攻撃の{1}%。 | 보호막 뒤에서 주위를 아홉 번 벤다. 한 번에 공격력 {1}% 피해. | Укрывшись щитом, девять раз бьёт всех вокруг, по {1}% атаки. | Kalkan ardında çevresini dokuz kez keser, her biri %{1} saldırı.
Mischief | いたずら | 장난 | Проделки | Muziplik
False Friend | 偽りの友 | 거짓 친구 | Ложный друг | Sahte Dost
Band of Fire | 炎の帯 | 불의 띠 | Огненная полоса | Ateş Şeridi
Golden Hair | 金の髪 | 황금 머리칼 | Золотые волосы | Altın Saç
Harvest Song | 実りの歌 | 수확의 노래 | Песнь урожая | Hasat Şarkısı
Come Home | 帰っておいで | 돌아오렴 | Вернись домой | Eve Dön
Half Alive | 半身は生者 | 반쯤 산 자 | Наполовину живая | Yarı Diri
Hits {1}% harder with a shield, and {1}% harder against shields. | シールドがあれば{1}%、シールドのある相手にはさらに{1}%強く打つ。 | 보호막이 있으면 {1}%, 보호막을 가진 적에게도 {1}% 더 강하다. | Со щитом бьёт на {1}% сильнее, по чужому щиту — ещё на {1}%. | Kalkanı varken %{1}, kalkanlıya da %{1} daha sert vurur.
Cold Hand | 冷たい手 | 차가운 손 | Холодная рука | Soğuk El
Strikes all around her for {1}% magic and weakens them for {2} seconds. | 周りに魔力の{1}%のダメージを与え、{2}秒弱らせる。 | 주위에 마력 {1}% 피해를 주고 {2}초 약화시킨다. | Бьёт всех вокруг на {1}% магии и ослабляет на {2} сек. | Çevresine %{1} büyüyle vurur, {2} sn zayıflatır.
Gates of Helheim | 冥界の門 | 저승의 문 | Врата Хельхейма | Helheim Kapıları
Against a crowd: nine strikes at all for {1}% magic, each with another curse. | 群れに9回、魔力の{1}%。毎回ちがう呪いつき。 | 무리를 아홉 번 친다. 마력 {1}% 피해, 매번 다른 저주. | Против толпы: девять ударов по всем ({1}% магии), каждый с новым проклятием. | Kalabalığa dokuz vuruş (%{1} büyü), her biri başka lanetle.
Slow Wrath | 静かな怒り | 느린 분노 | Медленный гнев | Ağır Öfke
Each second in which he is hurt makes all his blows heavier. | 打たれている間、自分の打撃が毎秒重くなる。 | 다칠 때마다 모든 타격이 무거워진다. | Каждая секунда под ударами делает его удары тяжелее. | Yara aldığı her saniye vuruşlarını ağırlaştırır.
Law of the Sword | 剣の掟 | 검의 법 | Закон меча | Kılıcın Yasası
Four sweeps for {1}% attack that root all ahead for {2} seconds. | 4回なぎ払い、それぞれ攻撃の{1}%。前方の敵を{2}秒足止め。 | 네 번 휩쓸어 공격력 {1}%씩, 앞의 적을 {2}초 묶는다. | Четыре взмаха по {1}% атаки; все впереди прикованы на {2} сек. | Dört savuruş (%{1} saldırı); öndekiler {2} sn yerine çakılır.
Kept Oath | 守られた誓い | 지킨 맹세 | Верность клятве | Tutulan Yemin
Spends full wrath: six cuts all around, {1}% attack each, and a shield for {3} seconds. | 満ちた怒りを使い切り周りを6回斬る。それぞれ攻撃の{1}%、{3}秒のシールド。 | 분노가 차면 쏟아 주위를 여섯 번 벤다. 공격력 {1}%씩, {3}초 보호막. | Тратит полный гнев: шесть ударов вокруг по {1}% атаки и щит на {3} сек. | Dolu öfkeyi harcar: çevreye altı kesik (%{1} saldırı), {3} sn kalkan.
Broken Fetter | 切れた枷 | 끊어진 족쇄 | Разорванные путы | Kopan Zincir
A shield keeps him tame. When it breaks, he is wild, and beside the weakest enemy. | シールドがある間はおとなしい。破れると荒れ狂い、最も弱い敵の前に立つ。 | 보호막이 있으면 얌전하다. 깨지면 날뛰며 가장 약한 적 앞에 선다. | Со щитом он смирен. Щит разбит — он дик и уже перед слабейшим врагом. | Kalkanı varken uysaldır. Kırılınca azar ve en zayıf düşmana dalar.
Two Bites | 二度噛み | 두 번 물기 | Два укуса | İki Isırık
Tame, he bites for {1}% attack and renews his shield; wild, he bites twice, {3}% each. | おとなしい間は攻撃の{1}%で噛み、シールドを張り直す。荒れると{3}%で2回噛む。 | 얌전하면 공격력 {1}%로 물고 보호막을 되살린다. 날뛰면 {3}%로 두 번 문다. | Смирный кусает на {1}% атаки и обновляет щит; дикий — дважды по {3}%. | Uysalken %{1} saldırıyla ısırır, kalkanını yeniler; azgınken iki kez, %{3}.
Tame or Wild | 鎮まるか荒れるか | 얌전하거나 날뛰거나 | То смирен, то дик | Uysal ya da Azgın
Tame, he bursts his shield over all near and goes wild; wild, he drags them in and calms down. | おとなしければシールドを炸裂させて荒れる。荒れていれば周りを引き寄せて鎮まる。 | 얌전하면 보호막을 터뜨리고 날뛴다. 날뛰면 적을 끌어당기고 얌전해진다. | Смирный взрывает щит и дичает; дикий стягивает врагов и смиряется. | Uysalken kalkanını patlatıp azar; azgınken yakındakileri çekip uysallaşır.
World Serpent | 世界蛇 | 세계의 뱀 | Мировой змей | Dünya Yılanı
Gains health every {2} seconds and grows. When a boss comes, it begins anew. | {2}秒ごとに体力が増え、大きくなる。ボスが来ると元に戻る。 | {2}초마다 체력이 늘고 커진다. 보스가 오면 처음부터. | Каждые {2} сек. растёт и набирает здоровье. С приходом босса — заново. | Her {2} sn canı artar, büyür. Boss gelince baştan başlar.
Old Skin | 脱皮 | 허물벗기 | Старая кожа | Eski Deri
Heals {1}% of its wounds. When it is ancient the whole field shakes. | 傷の{1}%を治す。太古の大蛇になると戦場が揺れる。 | 잃은 체력의 {1}%를 회복한다. 태고의 뱀이 되면 온 전장이 흔들린다. | Залечивает {1}% ран. Став древним, сотрясает всё поле. | Yaralarının %{1} kadarını iyileştirir. Kadim olunca tüm alan sarsılır.
Swallow | 丸呑み | 삼키기 | Проглотить | Yutuş
Swallows all monsters ahead and grows; bosses and heroes are bitten for {1}% magic. | 前方の魔物を丸呑みにして育つ。ボスと英雄には魔力の{1}%。 | 앞의 괴물을 모두 삼키고 자란다. 보스와 영웅은 마력 {1}% 피해. | Глотает чудовищ впереди и растёт; боссов и героев кусает на {1}% магии. | Öndeki canavarları yutup büyür; boss ve kahramanı %{1} büyüyle ısırır.
Thunder's Friend | 雷の友 | 천둥의 벗 | Друг грома | Gök Gürültüsünün Dostu
Mjolnir | ミョルニル | 묠니르 | Мьёльнир | Mjölnir
The Storm Within | 内なる嵐 | 내면의 폭풍 | Буря внутри | İçindeki Fırtına
Untouched Flame | 触れえぬ炎 | 닿지 않는 불꽃 | Нетронутое пламя | Dokunulmaz Alev
Nothing hurts him for the first {1} seconds, but each kill costs him some of that. | 最初の{1}秒は無敵。ただし倒すたびに守りが薄れる。 | 처음 {1}초간 무적이지만, 처치할 때마다 그 보호가 약해진다. | Первые {1} сек. неуязвим, но каждое убийство ослабляет эту защиту. | İlk {1} sn onu hiçbir şey incitmez; ama her öldürüş bu korumayı zayıflatır.
Steel and Fire | 鋼と炎 | 강철과 불 | Сталь и огонь | Çelik ve Ateş
Two cuts ahead: steel for {2}% attack, then fire for {3}% magic. | 前方を2回斬る。鋼は攻撃の{2}%、炎は魔力の{3}%。 | 앞으로 두 번 벤다. 강철은 공격력 {2}%, 불은 마력 {3}% 피해. | Два удара вперёд: сталь на {2}% атаки, затем огонь на {3}% магии. | Öne iki kesik: çelik %{2} saldırı, sonra ateş %{3} büyü.
World's Last Dance | 世界最後の舞 | 세상의 마지막 춤 | Последний танец мира | Dünyanın Son Dansı
Whirls for {6} seconds and sends steel and fire in all directions. | {6}秒回り続け、鋼と炎を四方へ放つ。 | {6}초 동안 돌며 강철과 불을 사방으로 날린다. | Кружится {6} сек., рассылая сталь и огонь во все стороны. | {6} sn dans eder, her yana çelik ve ateş saçar.
Lord of the Reeds | 葦原の主 | 갈대밭의 주인 | Владыка тростника | Sazlıkların Efendisi
When he falls, he fights on as a ghost for {3} seconds. Every rebirth makes him hardier. | 倒れると{3}秒、霊として戦う。誰かが蘇るたびに丈夫になる。 | 쓰러지면 {3}초간 유령으로 싸운다. 누군가 되살아날 때마다 튼튼해진다. | Пав, ещё {3} сек. бьётся призраком. Каждое возрождение делает его крепче. | Ölünce {3} sn hayalet olarak dövüşür. Her diriliş onu sağlamlaştırır.
Flail of Kings | 王の殻竿 | 왕의 도리깨 | Царский цеп | Kral Kırbacı
Strikes all around him for {2}% magic; {3}% of it heals him. | 周りに魔力の{2}%。その{3}%で自分を癒す。 | 주위에 마력 {2}% 피해, 그 {3}%로 자신을 치유한다. | Бьёт всех вокруг на {2}% магии; {3}% урона лечит его. | Çevresine %{2} büyüyle vurur; bunun %{3} kadarı onu iyileştirir.
Not Today | まだ死ねない | 오늘은 아니다 | Не сегодня | Bugün Değil
Guards the weakest ally for {2} seconds: if he falls, he fights on as a ghost. | 最も弱い味方を{2}秒守る。倒れても霊となって戦う。 | 가장 약한 아군을 {2}초 지킨다. 쓰러지면 유령으로 싸운다. | Хранит слабейшего {2} сек. Пав, тот бьётся дальше призраком. | En zayıf dostu {2} sn korur: düşerse hayalet olarak dövüşür.
Scent of Blood | 血の匂い | 피 냄새 | Запах крови | Kan Kokusu
Hits harder the more his victim has lost. His first death makes him a ghost for {1} seconds. | 相手が傷つくほど強く打つ。倒れても一度だけ{1}秒、霊で戦う。 | 상대가 크게 다칠수록 세게 친다. 처음 죽으면 {1}초간 유령으로 싸운다. | Бьёт тем больнее, чем сильнее ранен враг. Впервые пав, {1} сек. бьётся призраком. | Kurbanı ne kadar yaralıysa o kadar sert vurur. Bir kez {1} sn hayalet olur.
Red Tide | 赤い潮 | 붉은 물결 | Красный прилив | Kızıl Dalga
Gives {1}% of his health for a wave down the field: {2}% attack and {3}% magic. | 体力の{1}%で血の波を起こす。攻撃の{2}%と魔力の{3}%。 | 체력 {1}%로 피의 파도를 일으킨다. 공격력 {2}%와 마력 {3}% 피해. | Отдаёт {1}% здоровья за волну через поле: {2}% атаки и {3}% магии. | %{1} can verip dalga salar: %{2} saldırı, %{3} büyü.
Shield of Blood | 血の盾 | 피의 방패 | Кровавый щит | Kan Kalkanı
Gives some health for a {4}-second shield. What is left bursts over all around. | 体力を捧げ{4}秒のシールド。残りは周りに炸裂。 | 체력을 바쳐 {4}초 보호막을 두른다. 남으면 주위에 터진다. | Отдаёт здоровье за щит на {4} сек. Его остаток взрывается вокруг. | Can verip {4} sn kalkan alır. Artanı çevrede patlar.
Rising Wind | 高まる風 | 이는 바람 | Ветер крепчает | Yükselen Rüzgâr
His hits mark an enemy. Once he is fully marked, the next adds up to {3}% magic. | 当てるたび印が重なり、満ちた次の一撃は最大で魔力の{3}%を加える。 | 명중이 쌓이고, 가득 찬 뒤의 한 방은 마력 {3}%까지 더한다. | Его удары метят врага; когда меток хватит, следующий добавит до {3}% магии. | Vuruşları düşmanda birikir; dolunca bir sonraki en çok %{3} büyü ekler.
Ring of Cyclones | 旋風の輪 | 회오리 고리 | Кольцо вихрей | Kasırga Halkası
{1} cyclones circle him. Each bursts on whoever comes near, for {2}% magic. | {1}つの旋風が回り、近づく敵で炸裂して魔力の{2}%。 | 회오리 {1}개가 돌다가 다가온 적에게 터진다. 마력 {2}% 피해. | Вокруг него вихри ({1}). Каждый бьёт подошедшего на {2}% магии. | Çevresinde {1} kasırga döner. Yaklaşanda patlar: %{2} büyü.
Body of Air | 風の体 | 바람의 몸 | Тело из воздуха | Havadan Beden
Leaves his body and rages for {1} seconds as a storm where the nearest enemy stood. | 体を離れ、最も近い敵のいた所で{1}秒荒れ狂う。 | 몸을 떠나 가장 가까운 적이 있던 곳에서 {1}초간 폭풍이 된다. | Покидает тело и {1} сек. бушует бурей там, где стоял ближайший враг. | Bedenini bırakır, en yakın düşmanın yerinde {1} sn fırtına olur.
Counted Souls | 数えられた魂 | 헤아린 영혼 | Счёт душам | Sayılı Ruhlar
Each death gives him a soul, and his souls heal him. | 誰かが死ぬたびに魂を得て、その魂が彼を癒す。 | 누가 죽을 때마다 영혼을 얻고, 영혼이 그를 치유한다. | Каждая смерть даёт ему душу, а души его лечат. | Her ölüm ona bir ruh verir, ruhları da onu iyileştirir.
Weighed Heart | 量られた心臓 | 저울 위의 심장 | Взвешенное сердце | Tartılan Yürek
A blow up close: {1}% attack, {2}% magic, {3}% more likely to be critical with each soul. | 間近の敵に攻撃の{1}%と魔力の{2}%。魂ごとに会心率{3}%増。 | 바로 앞의 적에게 공격력 {1}%와 마력 {2}% 피해. 영혼마다 치명타 확률 {3}% 증가. | Удар вблизи: {1}% атаки и {2}% магии; каждая душа даёт +{3}% к шансу крита. | Yakından %{1} saldırı ve %{2} büyü; her ruh kritik şansını %{3} artırır.
Opened Grave | 開かれた墓 | 열린 무덤 | Открытая могила | Açılan Mezar
Calls a fallen ally back, first as a ghost for {3} seconds; stronger with each soul. | 倒れた味方を呼び戻す。最初の{3}秒は霊。魂が多いほど強い。 | 쓰러진 아군을 부른다. 처음 {3}초는 유령, 영혼이 많을수록 강하다. | Возвращает павшего, сперва на {3} сек. призраком; с каждой душой сильнее. | Düşen dostu çağırır, önce {3} sn hayalet; her ruhla daha güçlü.
Cat's Luck | 猫の幸運 | 고양이의 행운 | Кошачья удача | Kedi Şansı
Dodges {2}% more. After a dodge she vanishes, and all her skills are ready. | 回避{2}%増。かわすと姿を消し、全てのスキルが使える。 | 회피 {2}% 증가. 피하면 사라지고 모든 스킬이 준비된다. | Уклоняется на {2}% чаще. Уклонившись, исчезает, и все умения готовы. | %{2} daha sık kaçınır. Kaçınınca kaybolur, tüm becerileri hazırdır.
Curved Moon | 三日月の刃 | 초승달 칼날 | Серп луны | Hilal
A blade flies out and comes back to her; it cuts all on its way twice. | 刃が飛んで戻り、道中の敵を2回斬る。 | 칼날이 날아갔다 돌아오며 길목의 적을 두 번 벤다. | Клинок летит вперёд и назад и дважды режет всех на пути. | Bıçak uçar, geri döner; yolundakileri iki kez keser.
Warm Purr | 温かな喉鳴り | 따뜻한 골골송 | Тёплое мурлыканье | Sıcak Mırıltı
Heals the weakest ally for {1}% magic, and for as much again over {2} seconds. | 最も弱い味方を魔力の{1}%分回復し、{2}秒でさらに同じだけ。 | 가장 약한 아군을 마력 {1}%로 치유하고, {2}초에 걸쳐 같은 만큼 더. | Лечит слабейшего на {1}% магии и ещё на столько же за {2} сек. | En zayıf dostu %{1} büyüyle, {2} sn içinde bir o kadar daha iyileştirir.
The Feather | 真実の羽 | 진실의 깃털 | Перо истины | Gerçeğin Tüyü
Whoever heals her is shielded; whoever returns from the dead is healed for {2}% magic. | 彼女を癒す者はシールドを得る。蘇った者は魔力の{2}%分癒える。 | 그녀를 치유하면 보호막을 얻고, 되살아난 자는 마력 {2}%로 치유된다. | Кто лечит её, получает щит; кто вернулся из мёртвых, лечится на {2}% магии. | Onu iyileştirene kalkan verir, ölümden döneni %{2} büyüyle iyileştirir.
Swift Justice | 迅速な裁き | 빠른 정의 | Скорый суд | Hızlı Adalet
On the ground, she runs to the weakest ally, heals him for {1}% magic and roots the enemies there. | 地上では最も弱い味方へ走り、魔力の{1}%分癒す。近くの敵を足止め。 | 땅에서는 가장 약한 아군에게 달려가 마력 {1}%로 치유하고 주위 적을 묶는다. | На земле бежит к слабейшему, лечит на {1}% магии и приковывает врагов рядом. | Yerdeyken en zayıf dosta koşar, %{1} büyüyle iyileştirir, yakın düşmanları yerinde tutar.
The Scales | 天秤 | 천칭 | Весы | Terazi
Weighs a circle {1} times: heals if at least as many allies as enemies stand there, else strikes. | 円内を{1}回量る。味方数が敵以上なら癒し、少なければ敵を打つ。 | 원을 {1}번 저울질한다. 아군이 적만큼 있으면 치유, 아니면 적을 친다. | Взвешивает круг {1} раз: врагов больше — бьёт их, иначе лечит союзников. | Bir çemberi {1} kez tartar: dost düşmandan az değilse iyileştirir, azsa vurur.
Throne's Blessing | 玉座の祝福 | 왕좌의 축복 | Благословение трона | Tahtın Kutsaması
Her allies are stronger until their next skill, which comes back {4}% sooner. | 味方は次のスキルまで強くなり、そのスキルは{4}%早く戻る。 | 아군은 다음 스킬까지 강해지고, 그 스킬은 {4}% 빨리 돌아온다. | Союзники сильнее до своего следующего умения; оно вернётся на {4}% раньше. | Dostları sonraki becerilerine dek güçlüdür; o beceri %{4} erken hazır olur.
Wide Wings | 広げた翼 | 펼친 날개 | Широкие крылья | Geniş Kanatlar
Heals her allies for {1}% magic. Those she has blessed cast {2} seconds sooner. | 他の味方を魔力の{1}%分回復。祝福された者のスキルは{2}秒早まる。 | 다른 아군을 마력 {1}%로 치유한다. 축복받은 자의 스킬은 {2}초 빨라진다. | Лечит остальных на {1}% магии. Благословлённые применят умения на {2} сек. раньше. | Ötekileri %{1} büyüyle iyileştirir. Kutsanmışlar {2} sn erken büyü yapar.
Gathered Again | 再び集めて | 다시 모아 | Собранный заново | Yeniden Toplanan
Calls a fallen ally back, first as a ghost for {3} seconds, with all his skills ready. | 倒れた味方を呼び戻す。最初の{3}秒は霊で、スキルは全て使える。 | 쓰러진 아군을 부른다. 처음 {3}초는 유령이고 모든 스킬이 준비된다. | Возвращает павшего, сперва на {3} сек. призраком, со всеми умениями наготове. | Düşen dostu çağırır: {3} sn boyunca hayalet, tüm becerileri hazır.
Falcon's Pride | 隼の誇り | 매의 긍지 | Гордость сокола | Şahinin Gururu
Each hit he takes adds {3}% attack for a while; each of his skills heals him for {4}% magic. | 打たれるとしばらく攻撃{3}%増。スキルを使うたびに魔力の{4}%分癒える。 | 맞을 때마다 잠시 공격력 {3}% 증가, 스킬을 쓸 때마다 마력 {4}% 치유. | Каждый удар по нему — на время +{3}% атаки; каждое умение лечит на {4}% магии. | Yediği vuruşlar bir süre %{3} saldırı katar; her becerisi %{4} büyüyle iyileştirir.
Sky King's Call | 天の王の声 | 하늘 왕의 부름 | Зов царя неба | Gök Kralının Çağrısı
The heroes near him gain {2}% of his magic as strength for {3} seconds. | 近くの英雄は{3}秒、彼の魔力の{2}%を力として得る。 | 가까운 영웅들이 {3}초간 그의 마력 {2}%를 힘으로 얻는다. | Герои рядом получают {2}% его магии как силу на {3} сек. | Yakındaki kahramanlar {3} sn onun büyüsünün %{2} kadarını güç olarak alır.
Ring of Dawn | 暁の輪 | 새벽의 고리 | Кольцо рассвета | Şafak Halkası
A ring of light spreads: it shields allies and burns enemies for up to {1}% magic. | 光の輪が広がり、味方にシールド、敵に魔力の最大{1}%。 | 빛의 고리가 퍼져 아군에겐 보호막, 적에겐 마력 최대 {1}% 피해. | Кольцо света растёт: союзникам щит, врагам до {1}% магии. | Işık halkası yayılır: dostlara kalkan, düşmana en çok %{1} büyü.
Mourned Sister | 悼まれる妹 | 애도받는 자매 | Оплаканная сестра | Yası Tutulan Kardeş
Stone Double | 石の写し身 | 돌의 분신 | Каменный двойник | Taş İkiz
Five Widows | 五体の像 | 다섯 석상 | Пять вдов | Beş Dul
Starry Night | 星の夜 | 별밤 | Звёздная ночь | Yıldızlı Gece
Stars over the field shoot at whomever she attacks, {1}% attack each. | 空の星々が彼女の標的を撃つ。それぞれ攻撃の{1}%。 | 하늘의 별들이 그녀의 표적을 쏜다. 각각 공격력 {1}% 피해. | Звёзды над полем стреляют в её цель, каждая на {1}% атаки. | Alandaki yıldızlar onun hedefine ateş eder, her biri %{1} saldırı.
Bursting Stars | 弾ける星 | 터지는 별 | Взрыв звёзд | Patlayan Yıldızlar
One more star, and then each of them bursts for {1}% magic. | 星が1つ増え、全ての星が魔力の{1}%で弾ける。 | 별이 하나 늘고, 모든 별이 마력 {1}%로 터진다. | Ещё одна звезда, и все взрываются на {1}% магии. | Bir yıldız daha, sonra hepsi %{1} büyüyle patlar.
Crown of Stars | 星の冠 | 별의 왕관 | Звёздный венец | Yıldız Tacı
Calls all stars to her; each takes a hit for her and returns {2}% magic. | 星を呼び寄せる。各星が一撃を代わりに受け、魔力の{2}%で反撃。 | 별을 모두 부른다. 각 별이 한 번 대신 맞고 마력 {2}%로 되갚는다. | Зовёт звёзды к себе; каждая примет удар за неё и ответит на {2}% магии. | Yıldızları çağırır; her biri onun yerine bir vuruş alır, %{2} büyüyle karşılık verir.
Sun Bird | 太陽の鳥 | 태양새 | Птица солнца | Güneş Kuşu
First Ray | 最初の光 | 첫 햇살 | Первый луч | İlk Işın
Noon over All | 万物の真昼 | 온 세상의 정오 | Полдень над всеми | Öğle Güneşi
Thunder's Hand | 雷の手 | 천둥의 손 | Рука грома | Gök Gürültüsünün Eli
Every {2} attacks thunder falls for {3}% magic and stuns all there for {4} seconds. | {2}回攻撃するごとに雷が落ち、魔力の{3}%と{4}秒の気絶。 | 공격 {2}번마다 벼락이 쳐 마력 {3}% 피해, {4}초 기절. | Каждая {2}-я атака — гром: {3}% магии вокруг цели и оглушение на {4} сек. | Her {2} saldırıda yıldırım düşer: %{3} büyü, {4} sn sersemletme.
Charged Fist | 帯電の拳 | 번개 주먹 | Заряженный кулак | Yüklü Yumruk
His next {1} attacks are lightning and carry {3}% of his magic. | 次の{1}回の攻撃は稲妻となり、魔力の{3}%を加える。 | 다음 {1}번의 공격이 번개가 되어 마력 {3}%를 더한다. | Следующие {1} удара — молнии, и каждая несёт ещё {3}% его магии. | Sonraki {1} saldırısı şimşektir ve büyüsünün %{3} kadarını taşır.
Angry Sky | 怒れる空 | 성난 하늘 | Гневное небо | Kızgın Gök
Rises into the air for {1} seconds and throws {2} bolts a second, {3}% magic each. | {1}秒空に昇り、毎秒{2}本の雷を投げる。それぞれ魔力の{3}%。 | {1}초 떠올라 매초 번개 {2}개를 던진다. 각각 마력 {3}% 피해. | Взлетает на {1} сек. и мечет {2} молнии в секунду по {3}% магии. | {1} sn havalanır, saniyede {2} yıldırım atar, her biri %{3} büyü.
For Her Sake | 彼女のために | 그녀를 위하여 | Ради неё | Onun Uğruna
Allies hit harder for her sake, most of all for {4} seconds after her death. | 味方は彼女のために強く打つ。彼女の死後{4}秒は特に。 | 아군은 그녀를 위해 더 세게 친다. 쓰러진 뒤 {4}초간 가장 세게. | Ради неё союзники бьют сильнее, а {4} сек. после её гибели — сильнее всего. | Dostları onun için sert vurur; ölümünden sonraki {4} sn en sert.
Song of Roses | 薔薇の歌 | 장미의 노래 | Песнь роз | Güllerin Şarkısı
Heals all allies for {1}% magic and strengthens them for {3} seconds. | 全ての味方を魔力の{1}%分回復し、{3}秒強くする。 | 모든 아군을 마력 {1}%로 치유하고 {3}초 강화한다. | Лечит всех союзников на {1}% магии и усиливает на {3} сек. | Tüm dostları %{1} büyüyle iyileştirir, {3} sn güçlendirir.
Turned Heads | 振り向く者たち | 시선 강탈 | Вскружённые головы | Dönen Başlar
For {1} seconds enemies near her turn on the spot and suffer {2}% magic a second. | {1}秒、近くの敵はその場で回り、毎秒魔力の{2}%。 | {1}초간 가까운 적이 제자리에서 돌며 매초 마력 {2}% 피해. | Все рядом {1} сек. кружатся на месте и каждую секунду получают урон в {2}% магии. | {1} sn boyunca yakındakiler yerinde döner, saniyede %{2} büyü hasarı alır.
Proud Scars | 誇りの傷跡 | 자랑스러운 흉터 | Гордые шрамы | Gururlu Yaralar
Each wound makes him {2}% stronger and {3}% harder to hurt for {4} seconds. | 傷つくたびに{4}秒、攻撃{2}%増、受ける傷{3}%減。 | 다칠 때마다 {4}초간 공격력 {2}% 증가, 받는 피해 {3}% 감소. | Каждая рана на {4} сек. даёт +{2}% атаки и −{3}% урона по нему. | Her yara {4} sn onu %{2} güçlendirir, aldığı hasarı %{3} azaltır.
Burning Leap | 燃える跳躍 | 불타는 도약 | Пылающий прыжок | Yanan Sıçrayış
On the ground, he leaps at an enemy for {1}% attack; it burns there for {4} seconds more. | 地上では敵に跳び、攻撃の{1}%。着地点は{4}秒燃える。 | 땅에서는 적에게 뛰어들어 공격력 {1}% 피해. 그 자리는 {4}초간 탄다. | На земле прыгает на врага ({1}% атаки), и там горит ещё {4} сек. | Yerdeyken düşmana sıçrar (%{1} saldırı); orası {4} sn daha yanar.
Come, All of You | 全員来い | 모두 덤벼라 | Идите все сюда | Hepiniz Gelin
On the ground, he taunts all enemies. Nothing controls him, and he heals {3}% a second. | 地上では全ての敵を引きつける。その間は妨害が効かず、毎秒{3}%回復。 | 땅에서는 모든 적을 끌어들인다. 그동안 제압되지 않고 매초 {3}% 회복. | На земле манит всех врагов. Его не сбить, и он лечится: {3}% в секунду. | Yerdeyken tüm düşmanlar ona saldırır. Hiçbir şey onu durduramaz, saniyede %{3} iyileşir.
Quick Music | 速い調べ | 빠른 가락 | Быстрая музыка | Hızlı Ezgi
Three Sun Arrows | 三本の陽矢 | 세 개의 태양 화살 | Три солнечные стрелы | Üç Güneş Oku
Clear Light | 澄んだ光 | 맑은 빛 | Ясный свет | Duru Işık
Two Seeds | 二つの種 | 두 개의 씨앗 | Два семени | İki Tohum
Those she heals carry a seed of life, those she strikes a seed of death. | 癒した味方に命の種、打った敵に死の種が宿る。 | 치유받은 자에겐 생명의 씨, 맞은 자에겐 죽음의 씨가 심긴다. | Её лечение сеет семя жизни, её удар — семя смерти. | İyileştirdiğine yaşam, vurduğuna ölüm tohumu eker.
Spring and Winter | 春と冬 | 봄과 겨울 | Весна и зима | Bahar ve Kış
Spring heals all allies for {1}% magic, winter strikes all enemies for {2}%. | 春は味方全員を魔力の{1}%分癒し、冬は敵全員に{2}%のダメージ。 | 봄은 모든 아군을 마력 {1}%로 치유하고, 겨울은 모든 적을 {2}% 친다. | Весна лечит всех союзников на {1}% магии, зима бьёт всех врагов на {2}%. | Bahar tüm dostları %{1} büyüyle iyileştirir, kış tüm düşmanlara %{2} hasar verir.
Harvest Home | 刈り入れ | 거두는 때 | Урожай | Hasat Vakti
Each seed of life heals for {1}% magic, each seed of death strikes for {2}%. | 命の種は魔力の{1}%分癒し、死の種は{2}%のダメージ。 | 생명의 씨마다 마력 {1}% 치유, 죽음의 씨마다 {2}% 피해. | Каждое семя жизни лечит на {1}% магии, каждое семя смерти бьёт на {2}%. | Her yaşam tohumu %{1} büyüyle iyileştirir, her ölüm tohumu %{2} hasar verir.
The End | 終わり | 끝 | Конец | Son
Whoever is almost dead after his hit is dead, and nothing calls him back. | 一撃で瀕死になった者はそのまま死に、誰も呼び戻せない。 | 그에게 맞아 빈사가 된 적은 그대로 죽고, 되살아나지 못한다. | Кто после его удара почти мёртв — мёртв, и его не вернуть. | Vuruşundan sonra ölmek üzere olan ölür, kimse geri çağıramaz.
Wide Scythe | 大鎌の弧 | 넓은 낫 | Широкая коса | Geniş Tırpan
Cuts a wide arc ahead for {1}% attack. | 前方を大きく薙ぎ、攻撃の{1}%。 | 앞을 넓게 베어 공격력 {1}% 피해. | Широкая дуга впереди: {1}% атаки. | Önünü geniş savuruşla biçer: %{1} saldırı.
Behind You | 後ろだ | 네 뒤에 | За спиной | Arkanda
On the ground, he strikes the weakest from behind: {1}% attack. After a kill, he can do so again at once. | 地上では最も弱い敵の背後に立ち、攻撃の{1}%。倒せばすぐもう一度。 | 땅에서는 가장 약한 적 뒤에 서서 공격력 {1}% 피해. 처치하면 곧바로 한 번 더. | На земле бьёт слабейшего в спину на {1}% атаки. Убил — может сразу снова. | Yerdeyken en zayıfın arkasına geçer, %{1} saldırıyla vurur. Öldürürse hemen yineler.
Mirror Shield | 鏡の盾 | 거울 방패 | Зеркальный щит | Ayna Kalkan
Clear Mind | 澄んだ心 | 맑은 정신 | Ясный ум | Berrak Zihin
Aegis | アイギス | 아이기스 | Эгида | Aigis
Untouched Huntress | 触れえぬ狩人 | 닿을 수 없는 사냥꾼 | Недотрога | Dokunulmaz Avcı
On the ground, nothing wounds her until her shield breaks; then all her skills are ready. | 地上ではシールドがある間は傷つかない。破れると全スキルがすぐ使える。 | 땅에서는 보호막이 있으면 안 다친다. 깨지면 모든 스킬이 준비된다. | На земле щит хранит её от ран. Разбит — все умения готовы. | Yerdeyken kalkanı durdukça yaralanmaz. Kırılınca tüm becerileri hazır.
Snare Arrow | 罠の矢 | 올가미 화살 | Стрела с капканом | Tuzaklı Ok
An arrow for {1}% attack, and where it lands a trap that holds for {3} seconds. | 攻撃の{1}%の矢。落ちた所に{3}秒捕らえる罠。 | 공격력 {1}%의 화살. 떨어진 곳에 {3}초 붙잡는 덫. | Стрела на {1}% атаки, а где упала — капкан на {3} сек. | %{1} saldırılık bir ok; düştüğü yerde {3} sn tutan tuzak.
Ring of Traps | 罠の輪 | 덫의 고리 | Кольцо капканов | Tuzak Halkası
Six traps around her, and for {1} seconds she hides again and again. | 周りに6つの罠。{1}秒、何度も身を隠す。 | 주위에 덫 여섯 개. {1}초간 거듭 숨는다. | Шесть капканов вокруг; сама {1} сек. снова и снова прячется. | Çevresine altı tuzak; {1} sn boyunca tekrar tekrar gizlenir.
Silver Leap | 銀の跳躍 | 은빛 도약 | Серебряный прыжок | Gümüş Sıçrayış
When her shield breaks, she leaps, and nothing hurts her meanwhile. | シールドが破れた時の跳躍。その間は無敵。 | 보호막이 깨질 때의 도약. 그동안 무적이다. | Прыжок, когда щит разбит. Ничто не ранит её в это время. | Kalkan kırılınca sıçrar. O sırada onu hiçbir şey incitmez.
Restless Surf | 絶えぬ波 | 쉼 없는 파도 | Неугомонный прибой | Dinmeyen Dalga
Every second waves strike all near him for {1}% magic. | 毎秒、波が近くの敵を魔力の{1}%で打つ。 | 매초 파도가 가까운 적을 마력 {1}%로 친다. | Каждую секунду волны бьют всех рядом на {1}% магии. | Her saniye dalgalar yakındakilere %{1} büyüyle vurur.
Ebb and Flood | 満ち引き | 밀물과 썰물 | Отлив и прилив | Gelgit
Drags far enemies in, throws near ones back, and breaks over them for {1}% magic. | 遠い敵を寄せ、近い敵を押し返し、波が魔力の{1}%。 | 먼 적은 끌고 가까운 적은 밀치며 마력 {1}% 피해. | Дальних тянет, ближних отбрасывает и бьёт всех на {1}% магии. | Uzaktakini çeker, yakındakini iter, %{1} büyüyle üstlerine kırılır.
High Sea | 荒海 | 거친 바다 | Открытое море | Azgın Deniz
For {1} seconds his waves reach farther, come {2}% faster and slow those they hit. | {1}秒、波は遠くまで届いて{2}%速まり、当たった敵を鈍らせる。 | {1}초간 파도가 더 멀리, {2}% 더 자주 치고 느리게 한다. | Его волны {1} сек. достают дальше, идут на {2}% чаще и замедляют. | {1} sn boyunca dalgaları daha uzağa, %{2} daha sık vurur ve yavaşlatır.
Hidden Hunger | 潜む飢え | 숨은 굶주림 | Тайный голод | Gizli Açlık
Unseen while another hero fights. Each second she strikes the weakest, past all armour. | 他の英雄が戦う間は見えない。毎秒、最も弱い敵を防具ごと貫く。 | 다른 영웅이 싸우는 동안 보이지 않는다. 매초 가장 약한 적에게 방어 무시 공격. | Невидима, пока бьётся другой герой. Каждую секунду бьёт слабейшего сквозь броню. | Başka kahraman dövüşürken görünmez. Her saniye en zayıfa zırh tanımadan vurur.
Claw or Curse | 爪か呪いか | 발톱 아니면 저주 | Коготь или чары | Pençe ya da Lanet
Whichever she is better at: {1}% attack on the weakest, or {2}% magic on all. | 得意な方で。最も弱い敵に攻撃の{1}%、または全員に魔力の{2}%。 | 더 강한 쪽으로: 가장 약한 적에게 공격력 {1}%, 또는 모두에게 마력 {2}% 피해. | Бьёт тем, что лучше: {1}% атаки по слабейшему или {2}% магии по всем. | Hangisi güçlüyse: en zayıfa %{1} saldırı ya da her düşmana %{2} büyü.
Raised Arm | 掲げた腕 | 치켜든 팔 | Поднятая рука | Yükselen Kol
The arm rises, then falls on all enemies: {1}% attack, {2}% magic; weakens for {3} seconds. | 腕をゆっくり掲げ、全ての敵に攻撃の{1}%と魔力の{2}%、{3}秒弱らせる。 | 팔이 천천히 올라가 모든 적에게 공격력 {1}%와 마력 {2}% 피해, {3}초 약화. | Медленно поднимается — и всем врагам {1}% атаки, {2}% магии и слабость на {3} сек. | Yavaşça kalkar; sonra tüm düşmanlara %{1} saldırı, %{2} büyü, {3} sn zayıflık.
Never Still | 落ち着きなし | 가만있지 못함 | Непоседа | Yerinde Duramaz
Heavy Staff | 重い如意棒 | 무거운 여의봉 | Тяжёлый посох | Ağır Asa
Seven of Him | 七つの分身 | 일곱 분신 | Семь двойников | Yedi Kopya
The Hound | 猟犬 | 사냥개 | Гончая | Av Köpeği
A hound fights at her side, from her first step on. There is one at a time. | 最初の一歩から猟犬が共に戦う。一度に1匹。 | 첫걸음부터 사냥개가 함께 싸운다. 한 번에 한 마리. | С первого шага рядом бьётся гончая. Всегда только одна. | İlk adımdan beri yanında bir av köpeği dövüşür. Hep bir tane.
Good Dog | いい子だ | 착한 개 | Хороший пёс | Uslu Köpek
At her word the hound roars and holds all who are near it. If it is gone, she calls it. | 号令で猟犬が吠え、近くの敵を縛る。いなければ呼ぶ。 | 한마디에 사냥개가 포효해 가까운 적을 묶는다. 없으면 부른다. | По её слову гончая ревёт и сковывает всех рядом. Нет гончей — зовёт. | Sözüyle köpek kükrer, yakındakileri durdurur. Köpek yoksa çağırır.
The Hunt | 狩り | 사냥 | Охота | Av
Stuns her foe for {1}% magic, sends the hound at him and charges for {3}% attack. | 敵を魔力の{1}%で気絶させ、猟犬を放ち、攻撃の{3}%で突撃。 | 마력 {1}%로 적을 기절시키고 사냥개를 풀어 공격력 {3}%로 돌격. | Оглушает врага ({1}% магии), спускает гончую и налетает сама ({3}% атаки). | Düşmanı sersemletir (%{1} büyü), köpeği salar, %{3} saldırıyla atılır.
Deep Roar | 低い唸り | 낮은 포효 | Низкий рык | Derin Kükreme
Stirs the hound up for {3} seconds and holds all who are near it for {4} seconds. | 猟犬を{3}秒奮い立たせ、近くの敵を{4}秒縛る。 | 사냥개를 {3}초 흥분시키고 가까운 적을 {4}초 묶는다. | Раззадоривает гончую на {3} сек. и сковывает всех рядом на {4} сек. | Köpeği {3} sn güçlendirir; yakındakiler {4} sn yürüyemez.
Pounce | 飛びかかり | 덮치기 | Бросок | Atılış
The hound leaps at her foe, bites and roars. | 猟犬が敵に飛びつき、噛んで吠える。 | 사냥개가 적에게 뛰어들어 물고 포효한다. | Гончая прыгает на врага, кусает и ревёт. | Köpek düşmana atlar, ısırır, kükrer.
New Scales | 新しい鱗 | 새 비늘 | Новая чешуя | Yeni Pullar
Every six seconds, and with each skill, he grows a shield of {2}% health and {3}% magic. | 6秒ごと、またスキル使用時に、体力の{2}%と魔力の{3}%のシールドが生える。 | 6초마다, 그리고 스킬을 쓸 때마다 체력 {2}%와 마력 {3}%의 보호막이 자란다. | Каждые шесть секунд и с каждым умением растёт щит: {2}% здоровья и {3}% магии. | Altı saniyede bir ve her beceride kalkan büyür: %{2} can, %{3} büyü.
White Surge | 白波 | 흰 물결 | Белый вал | Ak Dalga
Strikes all around him for {1}% magic and slows them for {2} seconds. | 周りに魔力の{1}%のダメージを与え、{2}秒間遅くする。 | 주위에 마력 {1}% 피해를 주고 {2}초 느리게 한다. | Бьёт всех вокруг на {1}% магии и замедляет на {2} сек. | Çevresine %{1} büyüyle vurur, {2} sn yavaşlatır.
River Unbound | 解かれた大河 | 풀려난 강 | Река без берегов | Taşan Irmak
Throws all enemies back for {1}% magic. Those who stand firm suffer double. | 全ての敵を魔力の{1}%で押し流す。踏みとどまる者には2倍。 | 모든 적을 마력 {1}%로 밀쳐낸다. 버티는 적은 두 배. | Отбрасывает всех врагов ({1}% магии). Кто устоял, получает вдвое. | Tüm düşmanları %{1} büyüyle geri atar. Direnen iki katını alır.
Lotus Body | 蓮の体 | 연꽃의 몸 | Тело из лотоса | Lotus Beden
Six Arms | 三面六臂 | 여섯 팔 | Шесть рук | Altı Kol
Half a Life | 命の半分 | 반쪽 목숨 | Полжизни | Yarım Can
Ring of Heaven | 乾坤圏 | 건곤권 | Небесное кольцо | Gök Halkası
Throws his ring at an enemy for {1}% magic and stuns him for {2} seconds. | 敵に輪を投げ、魔力の{1}%と{2}秒の気絶。 | 적에게 고리를 던져 마력 {1}% 피해, {2}초 기절. | Мечет кольцо во врага: {1}% магии и оглушение на {2} сек. | Halkasını fırlatır: %{1} büyü, {2} sn sersemletme.
Locked Tower | 封じの塔 | 봉인의 탑 | Запертая башня | Kilitli Kule
Below {3}% health after his hit, all but bosses are locked into his pagoda for good. | 一撃で体力が{3}%を切ると、ボス以外は塔に永遠に封印。 | 그에게 맞고 체력이 {3}% 미만이면 보스 외엔 탑에 영영 갇힌다. | После его удара все ниже {3}% здоровья навсегда в пагоде, кроме боссов. | Vuruşuyla canı %{3} altına inen, boss hariç, kulesine kapatılır.
Heaven's Gaze | 天の眼差し | 하늘의 눈길 | Взгляд неба | Göğün Bakışı
A ray far ahead for {2}% magic. | 遥か前方へ光線を放ち、魔力の{2}%。 | 멀리 앞으로 광선을 쏘아 마력 {2}% 피해. | Луч далеко вперёд: {2}% магии. | Çok uzağa giden ışın: %{2} büyü.
Falling Pagoda | 落ちる宝塔 | 떨어지는 탑 | Падение пагоды | Düşen Pagoda
When full, his pagoda falls on his target for {1}% magic and stuns all there for {2} seconds. | 力が満ちると標的に落ち、魔力の{1}%と{2}秒の気絶。 | 가득 차면 표적 위로 떨어져 마력 {1}% 피해, {2}초 기절. | Полная пагода бьёт цель: {1}% магии и оглушение на {2} сек. | Kule dolunca hedefe düşer: %{1} büyü, {2} sn sersemletme.
Slow Brew | じっくり煮る | 오래 끓인 국 | Медленный отвар | Kısık Ateş
Her skills hit {2}% harder every three seconds. A blow to her or her wall spills the brew. | 3秒ごとにスキルの威力が{2}%上がる。彼女か城壁が打たれるとその分を失う。 | 스킬 피해가 3초마다 {2}% 늘어난다. 그녀나 성벽이 맞으면 국이 쏟아진다. | Её умения бьют на {2}% сильнее каждые три секунды. Удар по ней или стене — всё пролито. | Becerileri üç saniyede bir %{2} sertleşir. Kendisi ya da suru darbe alınca sıfırlanır.
Pool of Oblivion | 忘却の池 | 망각의 못 | Омут забвения | Unutuş Havuzu
A pool under the nearest enemy: {1}% magic a second for {2} seconds, and weakness. | 最も近い敵の足元に池。{2}秒、毎秒魔力の{1}%と弱体。 | 가장 가까운 적 밑에 못이 생긴다. {2}초간 매초 마력 {1}% 피해, 약화. | Омут под ближайшим врагом: {2} сек. по {1}% магии и слабость. | En yakın düşmanın altında havuz: {2} sn, saniyede %{1} büyü, zayıflık.
Not Your Turn | まだ早い | 아직 네 차례가 아니야 | Ещё не твой черёд | Sıran Gelmedi
Sends a fallen ally back with {1}% magic as health; for {2} seconds he suffers only half. | 倒れた味方を魔力の{1}%の体力で蘇らせる。{2}秒、傷は半分。 | 쓰러진 아군을 마력 {1}%의 체력으로 되살린다. {2}초간 받는 피해 절반. | Возвращает павшего со здоровьем в {1}% её магии; {2} сек. урон по нему вдвое меньше. | Düşen dostu büyüsünün %{1} kadarı canla geri getirir; {2} sn boyunca yarı hasar alır.
Ripe Peaches | 熟れた桃 | 익은 복숭아 | Спелые персики | Olgun Şeftaliler
Her peaches make her allies hardier and heal them all every {3} seconds for {4}% magic. | 桃が味方を丈夫にし、{3}秒ごとに魔力の{4}%分癒す。 | 복숭아가 아군을 튼튼하게 하고 {3}초마다 마력 {4}%로 치유한다. | Её персики закаляют союзников и каждые {3} сек. лечат всех на {4}% магии. | Şeftalileri dostları sağlamlaştırır, {3} sn'de bir %{4} büyüyle iyileştirir.
Garden's Grace | 瑶池の恵み | 정원의 은혜 | Милость сада | Bahçenin Lütfu
For {2} seconds allies around her hit harder and heal better; enemies wither. | {2}秒、周りの味方は強く、よく癒え、敵はしおれる。 | {2}초간 주위 아군은 강해지고 잘 낫고, 적은 시든다. | Союзники рядом {2} сек. бьют сильнее и лучше лечатся, а враги вянут. | {2} sn boyunca yakın dostlar sert vurur, iyi iyileşir; düşmanlar solar.
The Leopard | 豹 | 표범 | Леопард | Leopar
For {1} seconds a leopard fights in her place and claws all around its prey: {4}% magic. | {1}秒、豹が代わりに戦い、獲物の周りを魔力の{4}%で裂く。 | {1}초간 표범이 대신 싸우며 먹이 주위를 마력 {4}%로 할퀸다. | За неё {1} сек. бьётся леопард и рвёт всех вокруг жертвы на {4}% магии. | {1} sn boyunca yerine bir leopar dövüşür, avının çevresini %{4} büyüyle tırmalar.
Judge of the Dead | 死者の裁き手 | 죽은 자의 판관 | Судья мёртвых | Ölülerin Yargıcı
Those he kills stay dead. His blows end ghosts, and he heals ghosts {2}% better. | 彼が倒した者は蘇らない。敵の霊は打てば消え、味方の霊は{2}%多く癒す。 | 그가 죽인 자는 되살아나지 않는다. 유령은 그에게 맞으면 사라지고, 치유받으면 {2}% 더 낫는다. | Убитый им не встанет. Его удар уничтожает призраков, а своих он лечит на {2}% лучше. | Öldürdüğü ölü kalır. Vuruşu hayaleti bitirir; hayaletleri %{2} daha iyi iyileştirir.
Ledger of Life | 命の帳簿 | 생사부 | Книга жизни | Yaşam Defteri
Takes {1}% magic from the weakest enemy and gives as much to the weakest ally. | 最も弱い敵の体力を魔力の{1}%分奪い、最も弱い味方に同じだけ与える。 | 가장 약한 적에게서 마력 {1}%만큼 체력을 빼앗아 가장 약한 아군에게 준다. | Забирает здоровье слабейшего врага ({1}% магии) и отдаёт слабейшему союзнику. | En zayıf düşmandan %{1} büyü kadar can alır, en zayıf dosta verir.
Open Court | 開廷 | 재판 시작 | Суд идёт | Mahkeme Açıldı
Heals all allies and strikes all enemies, {1}% magic each. | 味方全員を癒し、敵全員を打つ。それぞれ魔力の{1}%。 | 모든 아군을 치유하고 모든 적을 친다. 각각 마력 {1}% 피해. | Лечит всех союзников и бьёт всех врагов, по {1}% магии. | Tüm dostları iyileştirir, tüm düşmanlara vurur: %{1} büyü.
Moonlit Bond | 月の絆 | 달의 인연 | Лунные узы | Ay Bağı
Tied to her strongest ally: both bear what hurts one, and he gets {2}% of her shields. | 最も強い味方と結ばれる。傷は2人で負い、シールドの{2}%を分ける。 | 가장 강한 아군과 이어진다. 상처는 둘이 나누고 보호막 {2}%를 준다. | Связана с сильнейшим союзником: раны пополам, ему — {2}% её щитов. | En güçlü dosta bağlı: yarayı ikisi taşır, kalkanın %{2} kadarı onun.
Leaping Moonbeams | 跳ねる月光 | 튀는 달빛 | Прыжки лучей | Seken Ay Işınları
Three beams leap from enemy to enemy, {1}% attack and {2}% magic each time. | 3本の光が敵から敵へ。毎回攻撃の{1}%と魔力の{2}%。 | 빛 세 줄기가 적에서 적으로 튄다. 매번 공격력 {1}%와 마력 {2}% 피해. | Три луча скачут по врагам, каждый раз {1}% атаки и {2}% магии. | Üç ışın düşmandan düşmana seker, her seferinde %{1} saldırı, %{2} büyü.
Rolling Moon | 転がる月 | 구르는 달 | Катящаяся луна | Yuvarlanan Ay
The moon rolls over the field and bursts with {3}% of her shields. | 月が戦場を転がり、彼女のシールドの{3}%で弾ける。 | 달이 전장을 구르다 터져 보호막의 {3}% 피해. | Луна катится по полю и взрывается на {3}% её щитов. | Ay alanda yuvarlanır ve kalkanlarının %{3} kadarıyla patlar.
No Sun Too Far | 射落とせぬ陽なし | 너무 먼 해는 없다 | Любое солнце близко | Uzak Güneş Yoktur
No enemy is out of reach. Bigger ones suffer up to {2}% attack and {3}% magic more. | 届かぬ敵はいない。大きい敵には最大で攻撃の{2}%と魔力の{3}%を追加。 | 닿지 않는 적은 없다. 더 큰 적에겐 공격력 {2}%와 마력 {3}%까지 추가. | Достаёт любого. Кто крупнее, получает ещё до {2}% атаки и {3}% магии. | Ulaşamayacağı düşman yok. Ondan irilere en çok %{2} saldırı ve %{3} büyü daha ekler.
Full Quiver | 満ちた矢筒 | 가득 찬 화살통 | Полный колчан | Dolu Sadak
Nine arrows hover over him. Each adds {1}% magic and hurts the wounded more. | 9本の矢が浮かぶ。それぞれ魔力の{1}%を加え、傷をさらに裂く。 | 화살 아홉 개가 떠 있다. 각각 마력 {1}%를 더하고 상처를 벌린다. | Девять стрел над ним. Каждая даёт {1}% магии и рвёт раны шире. | Üstünde dokuz ok durur. Her biri %{1} büyü katar, yarayı büyütür.
Nine Suns | 九つの太陽 | 아홉 개의 해 | Девять солнц | Dokuz Güneş
Nine arrows at the strongest enemy, each with {1}% attack and {2}% magic more; then a refill. | 9本を最も強い敵へ。それぞれ攻撃の{1}%と魔力の{2}%を加え、矢は戻る。 | 가장 강한 적에게 아홉 발. 각각 공격력 {1}%와 마력 {2}% 추가, 화살도 다시 채운다. | Девять стрел в сильнейшего, каждая +{1}% атаки и {2}% магии, и колчан снова полон. | Dokuz oku en güçlüye atar, her biri +%{1} saldırı, %{2} büyü; sonra sadağı dolar.
Calm Sea | 凪の海 | 잔잔한 바다 | Тихое море | Sakin Deniz
Only a deadly blow takes more than {1}% of her health; {2}% of blows on her heal allies. | 致命傷でなければ一撃で失うのは体力の{1}%まで。受ける攻撃の{2}%は味方を癒す。 | 치명상이 아니면 한 번에 체력 {1}%까지만 잃는다. 공격의 {2}%는 오히려 아군을 치유한다. | Несмертельный удар берёт не больше {1}% здоровья; {2}% атак по ней лечат союзников. | Öldürücü değilse bir vuruş en çok %{1} can alır; aldığı vuruşların %{2} kadarı dostları iyileştirir.
Help at Sea | 海の救い | 바다의 구조 | Помощь на море | Denizde İmdat
Shields the weakest hero, comes to him on a wave and throws the enemies there back. | 最も弱い英雄にシールドを与え、波に乗って駆けつけ敵を押し返す。 | 가장 약한 영웅에게 보호막을 주고 파도를 타고 와 적을 밀친다. | Щит слабейшему герою, а сама мчит к нему на волне и отбрасывает врагов. | En zayıf kahramana kalkan verir, dalgayla gelip düşmanları iter.
Harbour Song | 港の歌 | 항구의 노래 | Песнь гавани | Liman Şarkısı
Behind a shield she sings for up to {5} seconds: no curse reaches her, and the others heal. | シールドに守られ最長{5}秒歌う。呪いは届かず、仲間は癒える。 | 보호막 뒤에서 최대 {5}초 노래한다. 저주가 닿지 않고 동료가 낫는다. | До {5} сек. поёт за щитом: проклятия её не берут, остальные лечатся. | Kalkan ardında en çok {5} sn şarkı söyler: lanet işlemez, ötekiler iyileşir.
Hard to Kill | しぶとい奴 | 죽지 않는 놈 | Живучий | Zor Ölür
Neither steel nor magic hurts him for {1} seconds: on arrival, and once when he would die. | 登場時と、一度死ぬはずの時、{1}秒は鋼も魔法も効かない。 | 등장할 때와 처음 죽을 위기에, {1}초간 강철도 마법도 통하지 않는다. | Неуязвим {1} сек. при выходе и однажды вместо гибели. | {1} sn boyunca ne çelik ne büyü işler: gelişinde ve bir kez ölmesi gerektiğinde.
Broad Swing | 大振り | 크게 휘두르기 | Размах | Geniş Savuruş
A broad sweep ahead for {1}% attack. | 前方を大きくなぎ払い、攻撃の{1}%。 | 앞을 크게 휩쓸어 공격력 {1}% 피해. | Широкий взмах вперёд: {1}% атаки. | Öne geniş bir savuruş: %{1} saldırı.
Pick on the Big | 大物狙い | 큰 놈부터 | Кто тут главный | İri Olan Gelsin
On the ground, he charges the fiercest enemy: {3}% attack, and up to {2}% more if he is big. | 地上では最も凶暴な敵へ突撃し、攻撃の{3}%。大きい相手には最大{2}%を加える。 | 땅에서는 가장 사나운 적에게 돌격해 공격력 {3}% 피해. 큰 상대에겐 최대 {2}%를 더한다. | На земле бросается на самого свирепого: {3}% атаки, крупному ещё до {2}%. | Yerdeyken en saldırgan düşmana atılır: %{3} saldırı, iriyse üstüne en çok %{2} daha.
Nine Tails | 九つの尾 | 아홉 꼬리 | Девять хвостов | Dokuz Kuyruk
Each kill and each wound gives her a tail. Whoever hurts her first stands in awe for {1} seconds. | 倒すたび傷つくたびに尾が増える。初めて彼女を傷つけた者は{1}秒立ちすくむ。 | 죽이거나 다칠 때마다 꼬리가 는다. 처음 다치게 한 적은 {1}초 얼어붙는다. | Убила или ранена — ещё хвост. Кто ранит её впервые, замирает на {1} сек. | Her öldürüş, her yara bir kuyruk. Onu ilk inciten {1} sn donakalır.
Foxfire | 狐火 | 여우불 | Лисий огонь | Tilki Ateşi
A narrow fire far ahead for {1}% magic. | 前方へ細長い炎。魔力の{1}%。 | 앞으로 가늘고 긴 불. 마력 {1}% 피해. | Узкий огонь далеко вперёд: {1}% магии. | Öne ince uzun bir ateş: %{1} büyü.
All Tails at Once | 尾の総舞 | 꼬리 총출동 | Все хвосты разом | Tüm Kuyruklar
Spends all her tails: each strikes all enemies for {1}% magic. | 尾を使い切り、各尾が全敵へ魔力の{1}%。 | 꼬리를 다 써 하나마다 모든 적에게 마력 {1}% 피해. | Тратит все хвосты: каждый бьёт всех на {1}% магии. | Kuyruklarını harcar; her biri düşmanlara %{1} büyü.
Skin of Rock | 岩の肌 | 바위 피부 | Каменная кожа | Kaya Deri
For his first {1} seconds he suffers {2}% less, and nothing shakes him. | 最初の{1}秒、傷が{2}%減り、何にも揺るがない。 | 처음 {1}초간 피해가 {2}% 줄고 흔들리지 않는다. | Первые {1} сек. урон по нему −{2}%, и его не сдвинуть. | İlk {1} sn %{2} daha az hasar alır, hiçbir şey onu sarsamaz.
Boulder Fist | 大岩の拳 | 바위 주먹 | Кулак-валун | Kaya Yumruk
A blow ahead for {1}% magic that weakens for {2} seconds. | 前方への一撃。魔力の{1}%と{2}秒の弱体。 | 앞으로 한 방. 마력 {1}% 피해, {2}초 약화. | Удар вперёд: {1}% магии и слабость на {2} сек. | Öne bir darbe: %{1} büyü, {2} sn zayıflık.
Here Comes the Hill | 山が来る | 산이 간다 | Гора идёт | Tepe Geliyor
On the ground, he leaps to the middle of the field: {2}% magic, all there are weak for {3} seconds. | 地上では戦場の中央へ跳び、魔力の{2}%と{3}秒の弱体。 | 땅에서는 전장 한가운데로 뛰어들어 마력 {2}% 피해, {3}초 약화. | На земле прыгает в середину поля: {2}% магии и слабость на {3} сек. | Yerdeyken alanın ortasına atlar: %{2} büyü, {3} sn zayıflık.
Homing Fish | 帰る小魚 | 돌아오는 물고기 | Домой, рыбка! | Eve Yüzen Balık
Critical hits and those past armour add {1}% magic and free a fish that strengthens allies it passes. | 会心や防御無視は魔力の{1}%を加え、魚が泳ぎ帰って道中の味方を強くする。 | 강한 타격은 마력 {1}%를 더하고, 물고기가 돌아오며 길목의 아군을 강화한다. | Криты и удары сквозь броню дают +{1}% магии и рыбку: плывя домой, она усиливает союзников. | Kritik ve kesin vuruşları %{1} büyü katar; eve yüzen balık dostları güçlendirir.
Swimming School | 魚の群れ | 물고기 떼 | Косяк рыб | Balık Sürüsü
{1} fish swim out over her enemies for {3}% magic, and back over her friends. | {1}匹の魚が敵を越えて魔力の{3}%、味方を越えて戻る。 | 물고기 {1}마리가 적을 지나 마력 {3}% 피해, 아군을 지나 돌아온다. | {1} рыб плывут над врагами ({3}% магии) и назад над союзниками. | {1} balık düşmanların üstünden (%{3} büyü), sonra dostların üstünden geçer.
Long Wakes | 長い航跡 | 긴 물살 | Длинный след | Uzun Dümen Suyu
For {3} seconds waves cut through the enemies, {2}% magic each. | {3}秒、波が敵陣を切り裂く。それぞれ魔力の{2}%。 | {3}초간 물살이 적을 가른다. 각각 마력 {2}% 피해. | В течение {3} сек. волны режут врагов, каждая на {2}% магии. | {3} sn boyunca dalgalar düşmanları yarar, her biri %{2} büyü.
Sword by Sword | 剣また剣 | 검과 검 | Меч за мечом | Kılıç Kılıca
Each attack calls a sword: one sweeps all near ({4}% magic), one seeks the wounded ({3}%). | 攻撃ごとに剣が来る。一振りは周りに魔力の{4}%、次は傷ついた者に{3}%。 | 공격마다 검이 온다. 하나는 주위에 마력 {4}%, 다음은 다친 적에게 {3}% 피해. | Каждая атака зовёт меч: один рубит всех рядом ({4}% магии), другой ищет раненых ({3}%). | Her saldırı bir kılıç çağırır: biri yakını süpürür (%{4} büyü), öteki yaralıyı bulur (%{3}).
Dragon Step | 竜の一歩 | 용의 걸음 | Шаг дракона | Ejder Adımı
On the ground, she appears behind the weakest enemy and cuts twice, once with each sword. | 地上では最も弱い敵の背後に現れ、2本の剣で一度ずつ斬る。 | 땅에서는 가장 약한 적 뒤에 나타나 두 검으로 한 번씩 벤다. | На земле возникает за слабейшим и режет дважды — каждым мечом. | Yerdeyken en zayıfın arkasında belirir, her kılıçla bir kez keser.
Both Swords | 双剣 | 쌍검 | Оба меча | Çift Kılıç
For four seconds both swords strike with every blow. | 4秒、一撃ごとに両方の剣が打つ。 | 4초간 공격마다 두 검이 함께 친다. | Четыре секунды с каждым ударом бьют оба меча. | Dört saniye her vuruşta iki kılıç da vurur.
Heart of Stone | 石の心 | 돌의 심장 | Каменное сердце | Taş Yürek
Once, below {1}% health, she turns to stone: unseen, she heals {2}% a second. | 一度だけ、体力{1}%未満で石となり、見えないまま毎秒{2}%回復。 | 체력 {1}% 미만이 되면 한 번 돌로 변한다. 보이지 않고 매초 {2}% 회복. | Однажды, ниже {1}% здоровья, станет камнем: невидима и лечится на {2}% в секунду. | Bir kez, canı %{1} kalınca taşa döner: görünmez, saniyede %{2} iyileşir.
Come Here | こっちへおいで | 이리 와 | Иди сюда | Buraya Gel
On the ground, she drags in the weakest enemy for {1}% magic; he is weak for {2} seconds. | 地上では最も弱い敵を引き寄せ（魔力の{1}%）、{2}秒弱らせる。 | 땅에서는 가장 약한 적을 끌어와 마력 {1}% 피해, {2}초 약화. | На земле тащит к себе слабейшего ({1}% магии); тот слаб {2} сек. | Yerdeyken en zayıf düşmanı çeker (%{1} büyü), {2} sn zayıflatır.
Stone Rain | 石の雨 | 돌비 | Каменный дождь | Taş Yağmuru
Stones fall ahead for {1}% magic, {3}% more by their weight, and weaken for {2} seconds. | 前方に石が降り、魔力の{1}%、重みで{3}%増し。{2}秒弱らせる。 | 앞에 돌이 쏟아져 마력 {1}% 피해, 무게로 {3}% 추가, {2}초 약화. | Камни на всех впереди: {1}% магии, тяжесть даёт ещё {3}%, и слабость на {2} сек. | Öndekilere taş yağar: %{1} büyü, ağırlığı %{3} ekler, {2} sn zayıflık.
Old Lamp | 古い灯 | 낡은 등불 | Старая лампа | Eski Kandil
Blows from afar hurt him {1}% less, and the striker burns for {2}% magic. | 遠くから彼を打つ者は{1}%弱まり、魔力の{2}%で焼かれる。 | 멀리서 그를 친 적은 {1}% 약해지고 마력 {2}%로 그을린다. | Враг, что бьёт его издали, слабее на {1}% и получает ожог в {2}% магии. | Ona uzaktan vuran düşman %{1} daha az hasar verir, %{2} büyüyle yanar.
Stray Flames | はぐれ火 | 떠도는 불꽃 | Бродячие огни | Başıboş Alevler
{1} flames at enemies, {2}% magic each. Those they hit wait {3} seconds longer for their skills. | {1}つの火が敵へ。それぞれ魔力の{2}%。当たると敵のスキルが{3}秒遅れる。 | 불꽃 {1}개가 적에게 날아가 각각 마력 {2}% 피해. 맞으면 스킬이 {3}초 늦어진다. | {1} огня по врагам, по {2}% магии. Задетый ждёт умений на {3} сек. дольше. | Düşmanlara {1} alev, her biri %{2} büyü. Vurulan becerisini {3} sn fazla bekler.
Lamplight | 灯明 | 등불 빛 | Свет лампы | Kandil Işığı
Cleanses all allies and shields them for {1}% magic. All skills of the others are ready. | 味方全員を清め、魔力の{1}%のシールド。他の者のスキルは全て使える。 | 모든 아군을 정화하고 마력 {1}% 보호막. 다른 아군의 스킬이 모두 준비된다. | Очищает всех союзников, щит {1}% магии. Умения остальных готовы. | Tüm dostları arındırır, %{1} büyü kalkanı verir. Ötekilerin becerileri hazırdır.
Figures of Clay | 土の人形 | 흙 인형 | Люди из глины | Kil Figürler
Every {2} seconds she forms a figure of clay that fights for her. | {2}秒ごとに土の人形を作り、共に戦わせる。 | {2}초마다 흙 인형을 빚어 싸우게 한다. | Каждые {2} сек. лепит из глины бойца. | {2} sn'de bir onun için dövüşen kil bir figür yapar.
All into One | ひとつになれ | 하나가 되어 | Все в одного | Hepsi Bir
Her figures run together, through whoever is in their way, and become a great one. | 人形たちが敵を突き抜けて集まり、大きな一体となる。 | 인형들이 길목의 적을 뚫고 모여 하나의 거인이 된다. | Её фигуры сбегаются сквозь врагов и становятся одной большой. | Figürleri önüne çıkanı ezip birleşir, büyük bir tane olur.
Song of Making | 創造の歌 | 창조의 노래 | Песнь творения | Yaratış Şarkısı
Burns all enemies for {1} seconds, {2}% magic each; then her figures are healed. | {1}秒、全ての敵を毎秒魔力の{2}%で焼き、人形たちを癒す。 | {1}초간 모든 적을 매초 마력 {2}%로 태우고, 인형들을 치유한다. | Жжёт всех врагов {1} сек. по {2}% магии, потом лечит свои фигуры. | {1} sn boyunca tüm düşmanları %{2} büyüyle yakar, sonra figürleri iyileşir.
Baked Clay | 焼いた土 | 구운 흙 | Обожжённая глина | Pişmiş Kil
Every 3 seconds the figure gets a shield of {1}% health. | 3秒ごとに体力の{1}%のシールドを得る。 | 3초마다 체력 {1}%의 보호막을 얻는다. | Каждые три секунды получает щит в {1}% здоровья. | Üç saniyede bir %{1} can kalkanı alır.
Heavy Hands | 重い手 | 무거운 손 | Тяжёлые руки | Ağır Eller
The figure's blows hit all near the victim. | 打撃は相手の周りにも響く。 | 공격이 맞은 적 주위까지 울린다. | Его удары достают всех вокруг. | Darbeleri vurduğunun çevresini de sarsar.
Three Again | また三体に | 다시 셋으로 | Снова трое | Yine Üç
A falling figure breaks into three new ones. | 倒れると3体の新しい人形になる。 | 쓰러지면 새 인형 셋으로 나뉜다. | Упав, распадается на троих новых. | Ölünce üç yeni figüre ayrılır.
Alchemist's Eye | 錬金術師の目 | 연금술사의 눈 | Глаз алхимика | Simyacının Gözü
Those who begin beside him strike or cast {1}% harder, whichever his side does better. | 開戦時の味方は、攻撃か魔力の得意な方が{1}%上がる。 | 함께 시작한 아군은 공격력과 마력 중 나은 쪽이 {1}% 오른다. | Начавшие бой рядом с ним бьют или колдуют на {1}% сильнее — смотря что у них лучше выходит. | Savaşa onunla başlayanların saldırısı ya da büyüsü %{1} artar, hangisi iyiyse.
Living Elixir | 生きた霊薬 | 생명의 영약 | Живой эликсир | Canlı İksir
Binds an enemy and drains {1}% magic a second. If he dies, a fallen ally comes back. | 敵を縛り、毎秒体力を魔力の{1}%分吸う。敵が死ねば倒れた味方が戻る。 | 적을 묶고 매초 마력 {1}%를 빨아들인다. 죽으면 쓰러진 아군이 돌아온다. | Держит врага, пьёт жизнь: {1}% магии в секунду. Умер враг — павший союзник встаёт. | Düşmanı bağlar, saniyede %{1} büyüyle can emer. Ölürse düşen bir dost döner.
Circle of Embers | 熾火の輪 | 잿불의 원 | Круг углей | Köz Çemberi
On the ground, he leaps at enemies: {2}% magic a second for {3} seconds. Shields allies. | 地上では敵中へ跳び、炎で{3}秒、毎秒魔力の{2}%。味方にはシールド。 | 땅에서는 적 사이로 뛰어들어 {3}초간 매초 마력 {2}% 피해, 아군에겐 보호막. | На земле прыгает к врагам: {3} сек. жжёт их по {2}% магии, союзникам — щит. | Yerdeyken düşmanların arasına atlar: {3} sn %{2} büyüyle yakar, dostlara kalkan.
Weak Spots | 急所 | 급소 | Слабые места | Zayıf Noktalar
His critical hits burst over all near the victim for {1}% attack. | 会心の一撃は周りにも炸裂し、攻撃の{1}%。 | 치명타가 주위로 터져 공격력 {1}% 피해. | Его криты взрываются над всеми рядом: {1}% атаки. | Kritikleri çevrede patlar: %{1} saldırı.
Coiling Wind | とぐろの風 | 똬리 튼 바람 | Свитый ветер | Kıvrılan Rüzgâr
A whirl among the enemies for {1}% magic. Those it can't turn suffer double. | 敵中に渦を起こし魔力の{1}%。動かせない相手には2倍。 | 적 사이에 소용돌이, 마력 {1}% 피해. 꿈쩍 않는 적은 두 배. | Вихрь среди врагов: {1}% магии. Кого не сдвинуть, тому вдвое. | Düşmanlar arasında burgaç: %{1} büyü. Direnen iki katını alır.
Azure Breath | 蒼き息吹 | 푸른 숨결 | Лазурное дыхание | Gök Mavisi Nefes
Breathes down the whole field: {1}% attack and {2}% magic. | 戦場を貫く息。攻撃の{1}%と魔力の{2}%。 | 전장 끝까지 닿는 숨결. 공격력 {1}%와 마력 {2}% 피해. | Дышит через всё поле: {1}% атаки и {2}% магии. | Alan boyunca uzanan nefes: %{1} saldırı ve %{2} büyü.
Cornered Tiger | 追われた虎 | 궁지의 호랑이 | Загнанный тигр | Sıkışan Kaplan
The more he is hurt the more blows miss him: {1} to {2}%. | 傷つくほど敵の攻撃をかわしやすい（{1}～{2}%）。 | 다칠수록 적의 공격이 빗나간다. {1}~{2}%. | Чем сильнее ранен, тем чаще по нему мажут: от {1} до {2}%. | Yaralandıkça vuruşlar onu ıskalar: %{1} ile %{2} arası.
Missed Me | はずれだ | 빗나갔지 | Промазал | Iskaladın
When ready, he throws back whoever misses him, for {2}% attack and {3}% magic. | 使える時、攻撃を外した敵を攻撃の{2}%と魔力の{3}%で押し返す。 | 준비되면 그를 빗맞힌 적을 공격력 {2}%와 마력 {3}%로 밀쳐낸다. | Когда готов, отбрасывает промазавших: {2}% атаки и {3}% магии. | Hazırsa onu ıskalayanı %{2} saldırı ve %{3} büyüyle geri atar.
White Death | 白い死 | 하얀 죽음 | Белая смерть | Ak Ölüm
When ready, he bites whoever he has thrown back: {2}% attack and {3}% magic, past armour. | 使える時、押し返した敵に噛みつく。攻撃の{2}%と魔力の{3}%、防御無視。 | 준비되면 밀쳐낸 적을 문다. 공격력 {2}%와 마력 {3}%, 방어 무시. | Когда готов, кусает отброшенных: {2}% атаки, {3}% магии сквозь броню. | Hazırsa geri attığını ısırır: %{2} saldırı, %{3} büyü; zırh korumaz.
Flaming Feathers | 燃える羽 | 불타는 깃털 | Пламенные перья | Alevli Tüyler
Her attacks are bursts of flame: {1}% magic to the target and all near. | 攻撃は炎となり、相手とその周りに魔力の{1}%。 | 공격이 불길이 되어 적과 그 주위에 마력 {1}% 피해. | Её атаки — вспышки огня вокруг цели: {1}% магии. | Saldırıları alevdir: hedefe ve çevresine %{1} büyü.
Her attacks are bursts of flame: {1}% magic. Once a battle she rises from her ashes. | 攻撃は炎となり、周りごと魔力の{1}%。一度だけ灰からよみがえる。 | 공격이 불길이 되어 주위까지 마력 {1}% 피해. 쓰러져도 한 번은 되살아난다. | Её атаки — вспышки огня: {1}% магии. Раз за бой она восстаёт из пепла. | Saldırıları alevdir: %{1} büyü. Savaşta bir kez küllerinden doğar.
Southern Star | 南の流星 | 남쪽 별 | Южная звезда | Güney Yıldızı
A meteor for {1}% magic. The ground burns on for {4} seconds; all on it are frail. | 魔力の{1}%の隕石。地面は{4}秒燃え、立つ者をもろくする。 | 마력 {1}%의 운석. 땅이 {4}초 타며 그 위의 적을 허약하게 한다. | Метеор на {1}% магии. Земля горит {4} сек., и стоящие там уязвимее. | %{1} büyülük göktaşı. Yer {4} sn yanar, üstündeki kırılgan olur.
Breath of Noon | 真昼の息 | 한낮의 숨 | Дыхание полудня | Öğle Nefesi
Breathes fire toward the strongest enemy for {3} seconds, through all in its way. | 最も強い敵へ{3}秒炎を吐き、途中の敵も焼く。 | 가장 강한 적에게 {3}초간 불을 뿜어 길목의 적도 태운다. | В течение {3} сек. дышит огнём на сильнейшего, сквозь всех на пути. | {3} sn boyunca en güçlüye ateş püskürtür, yolundakileri de yakar.
Old Shell | 古い甲羅 | 오래된 등껍질 | Старый панцирь | Eski Kabuk
Whoever lands a critical hit on him suffers more for {1} seconds; Xuanwu hits {2}% harder. | 彼に会心を当てた敵は{1}秒もろくなり、彼は{2}%強く打つ。 | 그에게 치명타를 넣은 적은 {1}초간 더 다치고, 그는 {2}% 강해진다. | Кто попал по нему критом, {1} сек. уязвимее, а Сюаньу бьёт на {2}% сильнее. | Ona kritik vuran {1} sn fazla hasar alır; kendisi %{2} daha sert vurur.
Shared Wounds | 分かつ傷 | 함께 나눈 상처 | Общие раны | Ortak Yaralar
For {3} seconds each hit on the weakest enemy counts twice; Xuanwu, shielded, suffers as much. | {3}秒、最も弱い敵への打撃は2倍。彼もシールドを張って同じ痛みを負う。 | {3}초간 가장 약한 적은 두 배로 맞고, 그도 보호막 뒤에서 함께 겪는다. | На {3} сек. слабейшему врагу двойной урон; Сюаньу терпит то же, но со щитом. | {3} sn en zayıf düşman iki kat hasar alır; kendisi de aynısını, ama kalkanla.
Go On, Strike | さあ打て | 자, 쳐 봐 | Ну же, бей | Hadi, Vur
For {4} seconds he stands firm and curses whoever strikes, but for {3} he suffers {1}% more. | {4}秒、踏みとどまり、打った者を呪う。ただし{3}秒、傷は{1}%増し。 | {4}초간 흔들리지 않고 친 적을 저주한다. 대신 {3}초간 받는 피해 {1}% 증가. | Стоит твёрдо {4} сек., и каждый бьющий проклят. Но {3} сек. урон по нему +{1}%. | {4} sn boyunca sarsılmaz, her vuran lanetlenir; ama {3} sn %{1} fazla hasar alır.
Third Ray | 三度目の光 | 세 번째 빛 | Третий луч | Üçüncü Işın
Burning Arrows | 燃える矢 | 불타는 화살 | Горящие стрелы | Yanan Oklar
The Cave Opens | 岩戸開き | 열리는 동굴 | Пещера открыта | Mağara Açılır
Night Calm | 夜の静けさ | 밤의 고요 | Ночной покой | Gece Dinginliği
On the ground, he dodges {2}% more, on the wall {3}% more of his hits are critical. | 地上では回避{2}%増、城壁の上では会心{3}%増。 | 땅에서는 회피 {2}%, 성벽에서는 치명타 {3}% 증가. | На земле уклонение +{2}%, на стене шанс крита +{3}%. | Yerde kaçınması %{2}, surda kritikleri %{3} artar.
Moon Arrows | 月の矢 | 달 화살 | Лунные стрелы | Ay Okları
An arrow to each of the three foremost allies: heals {1}% magic, burns enemies for {2}%. | 最前の味方3人へ矢を放つ。魔力の{1}%分癒し、そこの敵を{2}%焼く。 | 맨 앞의 아군 셋에게 화살. 마력 {1}% 치유, 그곳의 적은 {2}% 피해. | По стреле трём передним союзникам: лечит на {1}% магии, врагов там жжёт на {2}%. | En öndeki üç dosta birer ok: %{1} büyüyle iyileştirir, oradaki düşmanı %{2} yakar.
Moonlit Ground | 月明かりの地 | 달빛 어린 땅 | Земля под луной | Mehtap
For {3} seconds allies there gain critical power and heal {1}% magic a second; enemies burn for {2}%. | {3}秒間、味方は会心の威力が増し、毎秒魔力の{1}%分癒え、敵は{2}%のダメージ。 | {3}초간 아군은 치명타 위력이 늘고 매초 마력 {1}% 치유, 적은 {2}% 피해. | На {3} сек. криты союзников там сильнее; каждую секунду их лечит {1}% магии, враги горят на {2}%. | {3} sn dostların kritik gücü artar, saniyede %{1} büyüyle iyileşirler; düşmanlar %{2} yanar.
One against All | 孤軍奮闘 | 일당백 | Один против всех | Herkese Karşı Bir
The more enemies, the fiercer he fights. A lone enemy counts as {3}. | 敵が多いほど激しく戦う。敵が一人なら{3}人と数える。 | 적이 많을수록 사납다. 하나뿐이어도 {3}명으로 센다. | Чем больше врагов, тем он яростнее. Один враг считается за {3}. | Düşman çoğaldıkça sertleşir. Tek düşman {3} sayılır.
Face to Face | 一騎打ち | 정면 승부 | Лицом к лицу | Yüz Yüze
On the ground, a duel for {1} seconds that neither can leave. Victory heals him for {2}% magic. | 地上では{1}秒の決闘。どちらも背を向けられない。勝てば魔力の{2}%分癒える。 | 땅에서는 {1}초의 결투. 아무도 돌아설 수 없다. 이기면 마력 {2}% 치유. | На земле — поединок на {1} сек., никому не отвернуться. Победа лечит на {2}% магии. | Yerdeyken {1} sn düello, kimse sırtını dönemez. Zafer %{2} büyüyle iyileştirir.
Storm Phantoms | 嵐の幻影 | 폭풍의 환영 | Призраки бури | Fırtına Hayaletleri
On the ground, he sends {1} phantoms, each into a duel of its own. | 地上では{1}体の幻影が、それぞれ決闘に向かう。 | 땅에서는 환영 {1}개가 저마다 결투에 나선다. | На земле шлёт призраков ({1}), каждого — в свой поединок. | Yerdeyken {1} hayali ayrı ayrı düelloya girer.
Burning Birth | 炎の誕生 | 불타는 탄생 | Рождённый в огне | Alevli Doğum
No critical hits on him. His death bursts over all near, threefold over his killer. | 会心を受けない。死ぬと周りに炸裂し、殺した者には3倍。 | 치명타를 받지 않는다. 죽으면 주위에 터지고, 죽인 자에겐 세 배. | Критов по нему нет. Его смерть бьёт всех рядом, а убийцу — втройне. | Ona kritik işlemez. Ölünce çevresinde patlar, katiline üç kat.
Wounded Flame | 傷ついた炎 | 다친 불꽃 | Раненое пламя | Yaralı Alev
A blast all around him, the fiercer the more he is hurt. Each wound brings it nearer. | 傷が深いほど激しく周りを爆破。傷を負うたび早まる。 | 잃은 체력이 많을수록 세게 주위를 폭파한다. 다칠 때마다 빨리 준비된다. | Взрыв вокруг: чем тяжелее раны, тем он сильнее. Каждая рана приближает его. | Yarası ağırlaştıkça çevreyi daha sert patlatır. Her yara bunu öne çeker.
Scattered Embers | 散る火種 | 흩어진 불씨 | Россыпь углей | Saçılan Közler
On the ground, he falls apart into {2} phantoms for {3} seconds. If all of them fall, so does he. | 地上では{3}秒、{2}体の幻影に分かれる。全て倒れれば彼も倒れる。 | 땅에서는 {3}초간 환영 {2}개로 흩어진다. 모두 쓰러지면 그도 쓰러진다. | На земле распадается на призраков ({2}) на {3} сек. Падут все — падёт и он. | Yerdeyken {3} sn boyunca {2} hayale ayrılır. Hepsi düşerse o da düşer.
Quick Rapids | 早瀬 | 빠른 여울 | Быстрина | Çağlayan
With each critical hit, dealt or suffered, all her skills are ready {2} seconds sooner. | 会心を与えても受けても、全てのスキルが{2}秒早まる。 | 치명타를 주거나 받을 때마다 모든 스킬이 {2}초 빨라진다. | Каждый крит, её или по ней, приближает все умения на {2} сек. | Verdiği ya da aldığı her kritik becerilerini {2} sn yaklaştırır.
Washed Away | 洗い流し | 씻어내기 | Смыто | Silinip Gitti
A wave around her for {1}% magic. The worse she fares, the more it purges, curses, stuns. | 周りに魔力の{1}%の波。追い込まれるほど、加護を剥ぎ、呪い、気絶させる。 | 주위에 마력 {1}%의 물결. 위태로울수록 축복 제거, 저주, 기절까지. | Волна вокруг на {1}% магии. Чем ей хуже, тем злее: снимет усиления, проклянёт, оглушит. | Çevresinde %{1} büyülük dalga. Zordaysa kutsamaları siler, lanetler, sersemletir.
Great Purification | 大祓 | 큰 정화 | Великое очищение | Büyük Arınma
A flood over the whole field for {1}% magic, and more when she is hurt. | 戦場全体に魔力の{1}%の大水。傷ついているほど強い。 | 온 전장에 마력 {1}%의 홍수. 다쳤을수록 강하다. | Потоп по всему полю: {1}% магии, а если ранена — больше. | Tüm alana sel: %{1} büyü, yaralıysa daha çok.
Mountain's Gift | 山の恵み | 산의 선물 | Дар горы | Dağın Armağanı
Allies on the ground gain {2}% of his magic as attack. Without any, he gains {3}%. | 地上の仲間は攻撃が彼の魔力の{2}%増。いなければ自ら{3}%。 | 땅에 선 아군은 그의 마력 {2}%를 공격력으로 얻는다. 없으면 자신이 {3}%. | Союзникам на земле +{2}% его магии к атаке. Без них ему — {3}%. | Yerde dövüşen dostlar büyüsünün %{2} kadarını saldırıya katar. Yoksa %{3} kadarı onundur.
Landslide | 山崩れ | 산사태 | Оползень | Heyelan
Rocks roll over all ahead: {1}% attack and {2}% magic. | 岩が前方を転がる。攻撃の{1}%と魔力の{2}%。 | 바위가 앞을 휩쓴다. 공격력 {1}%와 마력 {2}% 피해. | Камни катятся по всем впереди: {1}% атаки и {2}% магии. | Kayalar öndekilerin üstünden geçer: %{1} saldırı, %{2} büyü.
Heaving Ground | うねる大地 | 들썩이는 땅 | Земля дыбом | Kabaran Yer
Shields allies near, strikes and slows enemies for {3} seconds. Ready when an ally falls. | 近くの味方にシールド、敵は打たれて{3}秒鈍る。味方が倒れるとすぐ使える。 | 가까운 아군에겐 보호막, 적은 맞고 {3}초 느려진다. 아군이 쓰러지면 바로 준비. | Щит союзникам рядом, удар врагам и замедление на {3} сек. Пал союзник — сразу готово. | Yakın dostlara kalkan, düşmana darbe ve {3} sn yavaşlık. Dost ölünce hemen hazır.
Cold Mercy | 冷たい慈悲 | 차가운 자비 | Холодная милость | Soğuk Merhamet
Each tenth of health a victim has lost: {2}% more critical hits. Allies she kills come back. | 相手の体力が10%減るごとに、会心が{2}%増える。彼女が殺した味方は蘇る。 | 상대가 체력을 10% 잃을 때마다 치명타 {2}% 증가. 그녀가 죽인 아군은 되살아난다. | Каждые 10% потерянного врагом здоровья: +{2}% к криту. Убитые ею союзники встают. | Kurbanın yitirdiği her %10 can, kritiği %{2} artırır. Öldürdüğü dostlar geri döner.
Spreading Death | 広がる死 | 번지는 죽음 | Заразная смерть | Yayılan Ölüm
Curses the weakest enemy for {1}% magic. If he dies, it spreads and hurts even friends for {3}%. | 最も弱い敵を呪い魔力の{1}%。死ぬと味方にも{3}%で弾け、うつる。 | 가장 약한 적을 저주해 마력 {1}% 피해. 죽으면 번지며 아군도 {3}% 다친다. | Проклинает слабейшего врага ({1}% магии). Умрёт — чума скачет дальше, раня и союзников ({3}%). | En zayıfı lanetler (%{1} büyü). Ölürse lanet sıçrar, dosta da %{3} vurur.
Land of Yomi | 黄泉の国 | 황천의 땅 | Страна Ёми | Yomi Ülkesi
For {2} seconds all others suffer {1}% magic a second; badly hurt friends heal. | {2}秒、彼女以外は毎秒魔力の{1}%を受け、重傷の味方は癒える。 | {2}초간 그녀 외 모두 매초 마력 {1}% 피해. 크게 다친 아군은 낫는다. | Всех, кроме неё, {2} сек. бьёт на {1}% магии в секунду, израненных союзников лечит. | {2} sn ondan başka herkes saniyede %{1} büyü hasarı alır, ağır yaralı dost iyileşir.
Last Parry | 最後の構え | 마지막 막기 | Последний блок | Son Savuşturma
Hits {1}% harder until a deadly blow. He survives it, on guard, and suffers {5}% less. | 致命傷まで{1}%強く打つ。それに耐え、守りの構えで傷{5}%減。 | 죽을 위기가 오기 전까지 {1}% 세게 친다. 버텨 낸 뒤로는 받는 피해 {5}% 감소. | До смертельного удара бьёт на {1}% сильнее; пережив его, встаёт в защиту: урон на {5}% меньше. | Onu öldürmesi gereken vuruşa dek %{1} daha sert vurur. Sonra %{5} az hasar alır.
Stirred Sea | 海をかき回す | 휘저은 바다 | Взбитое море | Karıştırılan Deniz
Drags all near in for {1}% magic, then strikes for {2}% attack. On his guard he also stuns. | 近くの敵を魔力の{1}%で引き寄せ、攻撃の{2}%で打つ。守りの構えなら気絶も。 | 가까운 적을 마력 {1}%로 끌고 공격력 {2}%로 친다. 수비 중엔 기절까지. | Стягивает всех рядом ({1}% магии) и бьёт на {2}% атаки. В защите ещё и оглушает. | Yakındakileri çeker (%{1} büyü), %{2} saldırıyla vurur. Savunmadaysa sersemletir.
First Island | 最初の島 | 첫 번째 섬 | Первый остров | İlk Ada
Strikes all near for {1}% magic. On his guard it shields him, too. | 近くの敵に魔力の{1}%。守りの構えならシールドも得る。 | 가까운 적에게 마력 {1}% 피해. 수비 중엔 보호막까지. | Бьёт всех рядом на {1}% магии. В защите ещё и щит. | Yakındakilere %{1} büyüyle vurur. Savunmadaysa kalkan da alır.
Thunder's Egg | 雷の卵 | 천둥의 알 | Яйцо грома | Yıldırım Yumurtası
Every third attack is healing lightning. Fallen, he hatches if his egg lasts {4} seconds. | 攻撃3回ごとに、自分を癒す稲妻を放つ。倒れても卵が{4}秒もてば孵る。 | 세 번째 공격마다 번개가 치며 그를 치유한다. 쓰러져도 알이 {4}초 버티면 깬다. | Каждая третья атака — молния, что лечит его. Пав, вылупится, если яйцо цело {4} сек. | Her üçüncü saldırı onu iyileştiren şimşektir. Ölünce yumurtası {4} sn dayanırsa dirilir.
Lightning Dash | 電光の突進 | 번개 돌진 | Бросок молнии | Şimşek Atılışı
On the ground, he dashes at the weakest. For {5} seconds he is {3}% quicker, and {4}% of blades miss. | 地上では最も弱い敵へ突進。{5}秒、{3}%速く打ち、近接攻撃の{4}%をかわす。 | 땅에서는 가장 약한 적에게 돌진. {5}초간 {3}% 빨리 치고 근접 공격 {4}%가 빗나간다. | На земле мчит к слабейшему; {5} сек. бьёт на {3}% быстрее, {4}% клинков мимо него. | Yerdeyken en zayıfa atılır; {5} sn %{3} daha hızlı vurur, kılıçların %{4} kadarı ıskalar.
Charged Blade | 帯電の剣 | 번개 검 | Заряженный клинок | Yüklü Kılıç
For {1} seconds each attack strikes twice and carries {2}% of his magic. | {1}秒、攻撃は2回打ち、魔力の{2}%を加える。 | {1}초간 공격이 두 번 치고 마력 {2}%를 더한다. | В течение {1} сек. каждая атака бьёт дважды и несёт {2}% его магии. | {1} sn boyunca her saldırı iki kez vurur, büyüsünün %{2} kadarını taşır.
Honoured Company | 敬うべき仲間 | 존경하는 동료 | Почётная компания | Saygın Yoldaşlar
With heroes of the Middle Kingdom, he and they are tougher; of the Rising Sun, keener; of the Ganges, they heal. | 中原の英雄となら丈夫に、日出づる国となら鋭く、ガンジスとなら癒える。彼らも同じ。 | 중원 영웅과 함께면 튼튼해지고, 해 뜨는 나라면 날카로워지고, 갠지스면 치유된다. 그들도 같다. | С героями Срединного царства крепче, Восходящего солнца метче, Ганга — лечится. Они тоже. | Orta Krallık kahramanlarıyla sağlamlaşır, Doğan Güneş'le keskinleşir, Ganj'la iyileşir; onlar da.
Bearing It | 引き受ける | 짊어지기 | Беру на себя | Üstlenmek
Behind a shield of {1}% health he bears {2}% of what allies near him suffer. | 体力の{1}%のシールドを持ち、近くの味方の傷を{2}%引き受ける。 | 체력 {1}%의 보호막을 두르고 가까운 아군의 피해 {2}%를 대신 받는다. | За щитом в {1}% здоровья берёт на себя {2}% урона союзников рядом. | %{1} can kalkanı ardında yakın dostların hasarının %{2} kadarını üstlenir.
Put That Down | 武器を置け | 그거 내려놔 | А ну брось! | Bırak Şunu
A wide sweep for {1}% attack and {2}% magic. Those it hits can't attack for a moment. | 大きくなぎ払い、攻撃の{1}%と魔力の{2}%。当たった敵は少しの間攻撃できない。 | 크게 휩쓸어 공격력 {1}%와 마력 {2}% 피해. 맞은 적은 잠시 공격하지 못한다. | Широкий взмах: {1}% атаки и {2}% магии. Задетые миг не могут бить. | Geniş savuruş: %{1} saldırı, %{2} büyü. Vurulan bir an saldıramaz.
Cold Touch | 冷たい指 | 차가운 손길 | Холодное касание | Soğuk Dokunuş
{2}% of her hits chill. Each further hit hurts the chilled more. | 攻撃の{2}%が凍えさせる。凍えた者には次の一撃がさらに響く。 | 공격의 {2}%가 얼린다. 언 적은 다음 공격에 더 다친다. | {2}% её ударов студят. Озябшим каждый следующий больнее. | Vuruşlarının %{2} kadarı üşütür. Üşüyen sonrakini daha derin hisseder.
First Frost | 初霜 | 첫서리 | Первый иней | İlk Kırağı
Weakens the fiercest enemy for {2} seconds; all around him suffer {1}% magic. | 最も凶暴な敵を{2}秒凍えさせて弱らせ、周りに魔力の{1}%。 | 가장 사나운 적을 {2}초간 얼려 약화시키고 주위에 마력 {1}% 피해. | Ослабляет самого свирепого на {2} сек., всех вокруг бьёт на {1}% магии. | En saldırgan düşmanı {2} sn dondurup zayıflatır, çevresine %{1} büyüyle vurur.
Bursting Ice | 弾ける氷 | 터지는 얼음 | Взрыв льда | Patlayan Buz
Bursts around the fiercest enemy for {1}% magic, and again around each critical hit. | 最も凶暴な敵の周りに魔力の{1}%。会心ごとにその周りで繰り返す。 | 가장 사나운 적 주위에 마력 {1}% 피해. 치명타마다 그 주위에서 반복. | Бьёт вокруг самого свирепого на {1}% магии и ещё раз вокруг каждого крита. | En saldırganın çevresine %{1} büyüyle vurur, her kritiğin çevresinde yineler.
Faithful | 忠義 | 충직함 | Верный | Sadık
Guards the frailest ally: both dodge {3}% more, and each dodge shields them. | 最もか弱い味方を守る。2人の回避{3}%増、かわすたびにシールド。 | 가장 허약한 아군을 지킨다. 둘 다 회피 {3}% 증가, 피할 때마다 보호막. | Хранит самого хрупкого: оба уклоняются на {3}% чаще, и каждый раз — щит. | En narin dostu korur: ikisi de %{3} daha sık kaçınır, her kaçış kalkan verir.
Watchdog | 番犬 | 집 지키는 개 | Сторожевой пёс | Bekçi Köpeği
On the ground, he charges those near the ally he guards: {1}% attack. Without one, stuns the weakest. | 地上では守る相手に近い敵へ突撃し、周りに攻撃の{1}%。相手がいなければ最弱の敵を気絶。 | 땅에서는 지키는 이 곁의 적에게 돌격, 주위에 공격력 {1}% 피해. 없으면 가장 약한 적을 기절. | На земле бьёт врагов возле подопечного: {1}% атаки. Некого хранить — оглушает слабейшего. | Yerdeyken koruduğuna en yakın düşmana dalar: oradakilere %{1} saldırı. Yoksa en zayıfı sersemletir.
Bristling Fur | 逆立つ毛 | 곤두선 털 | Шерсть дыбом | Kabaran Tüyler
Taunts all near enemies and grows thick fur. With nobody to guard, he refuses to die instead. | 近くの敵を引きつけ厚い毛をまとう。守る相手がいなければ死を拒む。 | 가까운 적을 끌어들이고 털이 두꺼워진다. 지킬 이가 없으면 죽지 않고 버틴다. | Манит врагов рядом и обрастает мехом. Некого хранить — отказывается умирать. | Yakın düşmanları çeker, kürkü kalınlaşır. Koruyacağı yoksa ölmeyi reddeder.
Burning Love | 燃える恋 | 불타는 사랑 | Жгучая любовь | Yakan Aşk
Every three seconds her fire takes {1}% of her health and burns all near for {3}% magic. | 3秒ごとに体力の{1}%が燃え、近くの敵を魔力の{3}%で焼く。 | 3초마다 체력 {1}%를 태워 가까운 적을 마력 {3}%로 그을린다. | Каждые три секунды огонь берёт {1}% её здоровья и жжёт всех рядом на {3}% магии. | Üç saniyede bir ateşi canının %{1} kadarını alır, yakındakileri %{3} büyüyle yakar.
Never Forgotten | 忘れぬ想い | 잊지 못해 | Не забыто | Unutulmaz
Heals {1}% of her health and {2}% magic, and burns all near five times. | 体力を{1}%と魔力の{2}%分回復し、さらに5回燃える。 | 체력 {1}%와 마력 {2}%를 회복하고 다섯 번 더 태운다. | Лечится на {1}% здоровья и {2}% магии и пять раз жжёт всех рядом. | %{1} can ve %{2} büyüyle iyileşir, beş kez daha yakar.
Embrace | 抱擁 | 포옹 | Объятия | Kucaklaşma
Coils around the weakest near her for {1} seconds, {2}% magic each. He suffers with her. | 近くの最も弱い敵に{1}秒巻きつき、毎秒魔力の{2}%。敵も彼女の痛みを負う。 | 가까운 가장 약한 적을 {1}초 감아 매초 마력 {2}% 피해. 그녀의 아픔도 함께 겪는다. | Обвивает слабейшего рядом на {1} сек., по {2}% магии. Её боль — и его боль. | Yakındaki en zayıf düşmana {1} sn sarılır, saniyede %{2} büyü. Acısı ona da geçer.
Wolf's Mark | 狼の印 | 늑대의 표식 | Метка волка | Kurdun İzi
Marks those he attacks. Whoever strikes the marked is healed for {3}% of the damage per mark. | 攻撃で敵に印。その敵を打つ者は印ごとに与ダメージの{3}%癒える。 | 공격한 적에게 표식. 그 적을 치면 표식마다 피해의 {3}%만큼 회복한다. | Метит тех, кого атакует. Каждая метка лечит бьющего на {3}% урона. | Saldırdığını işaretler. Her işaret, vuranı hasarın %{3} kadarı iyileştirir.
Long Howl | 長い遠吠え | 긴 울음 | Долгий вой | Uzun Uluma
Weakens all enemies for {2} seconds. Whoever hurts him meanwhile is marked. | 全ての敵を{2}秒弱らせる。その間に彼を傷つけた者には印。 | 모든 적을 {2}초 약화시킨다. 그동안 그를 친 적에겐 표식이 남는다. | Ослабляет всех врагов на {2} сек. Кто ранит его в это время, помечен. | Tüm düşmanları {2} sn zayıflatır. Bu sırada onu inciten işaretlenir.
Takes all marks back: each hurts all foes for {1}% magic. {4} marks wake a fallen ally. | 全ての印を取り戻し、1つごとに敵全員へ魔力の{1}%。{4}個で倒れた味方が戻る。 | 표식을 모두 거둬 하나마다 모든 적에게 마력 {1}% 피해. {4}개면 쓰러진 아군이 돌아온다. | Собирает все метки и бьёт всех, по {1}% магии за каждую. {4} меток вернут павшего. | Tüm işaretleri toplar, her biri düşmanlara %{1} büyü. {4} işaret düşen dostu diriltir.
Eight Souls | 八つの魂 | 여덟 영혼 | Восемь душ | Sekiz Ruh
He has eight, and more with each critical hit. They buy him back from death. | 8つの魂を持ち、会心のたびに増える。魂を払い死から蘇る。 | 영혼 여덟 개, 치명타마다 늘어난다. 그 영혼으로 되살아난다. | Их восемь, и с каждым критом больше. Ими он откупается от смерти. | Sekiz ruhu var, her kritikte artar. Onu ölümden geri alırlar.
Eight Mouths | 八つの口 | 여덟 입 | Восемь пастей | Sekiz Ağız
All heads bite ahead for {1}% attack and {2}% magic; {3}% of it heals him. | 全ての頭が前方を噛む。攻撃の{1}%と魔力の{2}%、その{3}%で癒える。 | 모든 머리가 앞을 문다. 공격력 {1}%와 마력 {2}% 피해, 그 {3}%로 회복. | Все головы кусают вперёд: {1}% атаки и {2}% магии; {3}% лечит его. | Tüm başlar öne ısırır: %{1} saldırı, %{2} büyü; %{3} kadarı onu iyileştirir.
Black River | 黒い河 | 검은 강 | Чёрная река | Kara Irmak
Poison rolls down the field, {1}% attack and {2}% magic, but at most {3}% of anyone's health. | 毒が戦場を流れる。攻撃の{1}%と魔力の{2}%、ただし相手の体力の{3}%まで。 | 독이 전장을 흐른다. 공격력 {1}%와 마력 {2}% 피해. 체력의 {3}%까지만. | Яд катится по полю: {1}% атаки и {2}% магии, но не больше {3}% здоровья. | Zehir alanda akar: %{1} saldırı, %{2} büyü, en çok canın %{3} kadarı.
Fox's Trick | 狐の幻 | 여우의 속임수 | Лисий трюк | Tilki Oyunu
Every six seconds a hit finds only a phantom, and she is behind the farthest enemy. | 6秒ごとに一撃は幻に当たり、幻は後で弾ける。彼女は最も遠い敵の背後。 | 6초마다 한 번 맞는 것은 환영뿐, 나중에 터진다. 그녀는 가장 먼 적 뒤에 있다. | Раз в шесть секунд удар находит лишь призрак, и тот потом взорвётся. А она — за дальним врагом. | Altı saniyede bir vuruş yalnız bir hayali bulur, o da patlar. Kendisi en uzaktakinin ardındadır.
Decoy Fox | おとり狐 | 미끼 여우 | Лиса-приманка | Yem Tilki
A phantom behind the farthest enemy: all near fight it and burn twice a second, {1}% magic. | 最も遠い敵の背後に幻。近くの敵はそれと戦い、毎秒2回魔力の{1}%で焼ける。 | 가장 먼 적 뒤에 환영. 가까운 적은 그것과 싸우며 매초 두 번 마력 {1}%로 탄다. | Призрак за дальним врагом. Все рядом бьются с ним и дважды в секунду горят на {1}% магии. | En uzağın ardında bir hayal. Yakındakiler onunla dövüşür, saniyede iki kez %{1} büyüyle yanar.
All Are Foxes | みな狐 | 모두가 여우 | Все — лисы | Herkes Tilki
For {1} seconds each hero dodges one hit and lands behind the enemies. | {1}秒間、各英雄は一撃をかわし、敵の背後へ回る。 | {1}초간 영웅마다 한 대를 피해 적들 뒤로 간다. | В ближайшие {1} сек. каждый герой уйдёт от одного удара за спины врагов. | {1} sn içinde her kahraman bir vuruştan kaçıp düşmanların ardına geçer.
Trick | いたずらだ | 장난이야 | Шалость | Şaka
Throws spells for {2}% magic. {3}% of them play one of five tricks on the victim. | 魔力の{2}%の呪文を投げる。{3}%で5つのいたずらの一つ。 | 마력 {2}%의 주문을 던진다. {3}%는 다섯 장난 중 하나를 건다. | Кидает чары на {2}% магии. {3}% из них — с одной из пяти шалостей. | %{2} büyülük tılsımlar atar. %{3} kadarı beş şakadan birini yapar.
Flying Pumpkins | 飛ぶかぼちゃ | 나는 호박 | Летучие тыквы | Uçan Balkabakları
{1} pumpkins burst for {2}% magic, and {3}% more for each curse on the victim. | {1}個のかぼちゃが魔力の{2}%で弾ける。呪い1つごとに{3}%増。 | 호박 {1}개가 마력 {2}%로 터진다. 저주 하나마다 {3}% 증가. | {1} тыкв взрываются на {2}% магии, +{3}% за каждое проклятие на жертве. | {1} balkabağı %{2} büyüyle patlar, kurbandaki her lanet için %{3} fazla.
Great Pumpkin | 大かぼちゃ | 왕호박 | Великая тыква | Koca Balkabağı
In a pumpkin she is shielded for {3} seconds, and all near suffer {4}% magic a second. | かぼちゃの中で{3}秒守られ、近くの敵は毎秒魔力の{4}%。 | 호박 안에서 {3}초 보호받고, 가까운 적은 매초 마력 {4}% 피해. | Внутри она {3} сек. под щитом, а все рядом каждую секунду получают урон в {4}% магии. | İçinde {3} sn korunur, yakındakiler saniyede %{4} büyü hasarı alır.
Treat | お菓子だよ | 과자 줄게 | Угощение | Şeker
Her sweets heal for {2}% magic. In {3}% of them there is a treat that strengthens. | お菓子は魔力の{2}%分癒す。{3}%には強くなるおまけつき。 | 사탕이 마력 {2}%로 치유한다. {3}%에는 강해지는 선물이 있다. | Её сладости лечат на {2}% магии. В {3}% из них — сюрприз, что придаёт сил. | Şekerleri %{2} büyüyle iyileştirir. %{3} kadarında güç veren bir sürpriz var.
Sugar Song | 砂糖の歌 | 설탕 노래 | Сахарная песенка | Şeker Şarkısı
For {3} seconds, heals all allies for {2}% magic every second. | {3}秒、毎秒味方全員を魔力の{2}%分癒す。 | {3}초간 매초 모든 아군을 마력 {2}%로 치유한다. | Лечит всех союзников {3} сек., каждую секунду на {2}% магии. | {3} sn boyunca her saniye tüm dostları %{2} büyüyle iyileştirir.
Second Helping | おかわり | 한 그릇 더 | Добавка | Bir Tabak Daha
Calls a fallen ally back behind a shield of sugar that melts, and begins to sing. | 倒れた味方を溶ける砂糖のシールドで呼び戻し、歌い始める。 | 쓰러진 아군을 녹는 설탕 보호막과 함께 부르고 노래를 시작한다. | Возвращает павшего за тающим сахарным щитом и запевает. | Düşen dostu eriyen şeker kalkanıyla diriltir, şarkıya başlar.
Miasma | 瘴気 | 독기 | Миазмы | Miasma
Every three seconds it heals allies near him for {1}% magic and makes enemies frailer. | 3秒ごとに近くの味方を魔力の{1}%分癒し、敵をもろくする。 | 3초마다 가까운 아군을 마력 {1}%로 치유하고 적을 허약하게 한다. | Каждые три секунды лечит союзников рядом на {1}% магии, а врагов делает уязвимее. | Üç saniyede bir yakın dostları %{1} büyüyle iyileştirir, düşmanları kırılganlaştırır.
Bitter Medicine | 苦い薬 | 쓴 약 | Горькое лекарство | Acı İlaç
Heals the weakest ally and those around for {1}% magic; enemies there are frail for {3} seconds. | 最も弱い味方と周りを魔力の{1}%分癒す。そこの敵は{3}秒もろくなる。 | 가장 약한 아군과 주위를 마력 {1}%로 치유한다. 그곳의 적은 {3}초간 허약해진다. | Лечит слабейшего и всех вокруг на {1}% магии. Враги там {3} сек. уязвимее. | En zayıf dostu ve çevresini %{1} büyüyle iyileştirir. Düşmanlar {3} sn kırılgan.
Thick Air | 濃い空気 | 짙은 공기 | Густой воздух | Ağır Hava
For {3} seconds all over the field: allies heal {1}% magic a second, enemies are frail. | {3}秒、戦場を満たす。味方は毎秒魔力の{1}%分癒え、敵はもろくなる。 | {3}초간 전장을 채운다. 아군은 매초 마력 {1}% 치유, 적은 허약해진다. | На {3} сек. заполняет поле: лечит союзников на {1}% магии в секунду, враги уязвимее. | {3} sn boyunca alanı doldurur: dostlar saniyede %{1} büyüyle iyileşir, düşmanlar kırılganlaşır.
Boiling Rage | 煮えたぎる怒り | 끓는 분노 | Кипящая ярость | Kaynayan Öfke
Every blow feeds it: he deals and suffers more, then heals {2}%, at last cheats death. | 打っても打たれても溜まる。強いがもろくなり、{2}%癒え、ついには死さえ欺く。 | 치든 맞든 분노가 쌓인다. 세지만 더 다치고, {2}% 흡혈, 끝내 죽음도 피한다. | Каждый удар, свой и чужой, питает ярость: он сильнее, но уязвимее, лечится на {2}%, в конце обманет смерть. | Her darbe öfkesini besler: sert vurur, çok yaralanır, sonra %{2} iyileşir, sonunda ölümden döner.
Many Arms | 多くの腕 | 많은 팔 | Много рук | Çok Kollu
His next attack strikes {1} times. | 次の攻撃は{1}回打つ。 | 다음 공격이 {1}번 친다. | Следующая атака бьёт {1} раза подряд. | Sonraki saldırısı {1} kez vurur.
Just Us Two | 二人だけで | 우리 둘만 | Только мы двое | Yalnız İkimiz
A duel with the weakest enemy for {1} seconds. Others hurt him {2}% less. | 最も弱い敵と{1}秒の決闘。他の者からの傷は{2}%減。 | 가장 약한 적과 {1}초 결투. 다른 자의 피해는 {2}% 감소. | Поединок со слабейшим на {1} сек. Остальные ранят героя на {2}% меньше. | En zayıfla {1} sn düello. Ötekiler onu %{2} daha az incitir.
Breaker of Forts | 砦砕き | 요새 파괴자 | Сокрушитель крепостей | Kale Yıkan
Tears shields and blessings off those he hits, and grows {2}% stronger each time. | 打った相手のシールドと加護を剥ぎ、そのたびに{2}%強くなる。 | 친 상대의 보호막과 축복을 벗기고, 그때마다 {2}% 강해진다. | Срывает щиты и усиления и каждый раз крепнет на {2}%. | Vurduğunun kalkanını, kutsamasını söker; her seferinde %{2} güçlenir.
Lightning Triangle | 雷の三角 | 번개 삼각 | Треугольник молний | Şimşek Üçgeni
Runs its three sides for {1}% attack each; then lightning fills it, three times as strong. | 3辺を走りそれぞれ攻撃の{1}%。次に雷が中を満たし、3倍の威力。 | 세 변을 달려 각각 공격력 {1}% 피해. 이어 번개가 안을 채워 세 배. | Бежит по трём сторонам, по {1}% атаки; потом молния внутри — втрое сильнее. | Üç kenarı boyunca koşar (%{1} saldırı); sonra içi şimşek dolar, üç kat güçlü.
Thousand Eyes | 千の眼 | 천 개의 눈 | Тысяча глаз | Bin Göz
On the ground, he leaps at the weakest enemy: {1}% attack. {2} bolts fall around him, {3}% each. | 地上では最も弱い敵へ跳び攻撃の{1}%。周りに{2}本の雷、各{3}%。 | 땅에서는 가장 약한 적에게 뛰어 공격력 {1}% 피해. 주위에 번개 {2}개, 각각 {3}%. | На земле прыгает на слабейшего ({1}% атаки). Вокруг бьют {2} молний по {3}%. | Yerdeyken en zayıfa sıçrar (%{1} saldırı). Çevreye {2} yıldırım düşer, her biri %{3}.
Preserver | 維持する者 | 지키는 자 | Хранитель | Koruyucu Tanrı
Bears {1}% of what the others suffer. His first death calls all the fallen back. | 仲間の傷を{1}%引き受ける。初めて倒れる時、味方が皆蘇る。 | 동료의 피해 {1}%를 대신 받는다. 처음 죽을 때 쓰러진 모두를 되살린다. | Берёт на себя {1}% ран союзников. Его первая смерть поднимает всех павших. | Ötekilerin hasarının %{1} kadarını üstlenir. İlk ölümü tüm düşenleri diriltir.
Heals {1}% of his health and {2}% magic. Each time he suffers {3}% less from then on. | 体力を{1}%と魔力の{2}%分回復。使うたびに受ける傷が{3}%減る。 | 체력 {1}%와 마력 {2}%를 회복한다. 쓸 때마다 받는 피해가 {3}% 준다. | Лечится на {1}% здоровья и {2}% магии. Каждый раз урон по нему ещё на {3}% меньше. | %{1} can ve %{2} büyüyle iyileşir. Her seferinde %{3} daha az hasar alır.
Under the Parasol | 傘の下 | 양산 아래 | Под зонтом | Şemsiye Altında
For {1} seconds he bears {2}% more for the others, and no curse reaches his side. | {1}秒、さらに{2}%を引き受け、味方に呪いは届かない。 | {1}초간 {2}%를 더 받아 내고, 아군에게 저주가 닿지 않는다. | На {1} сек. берёт на себя ещё {2}% урона, и проклятия не трогают союзников. | {1} sn dostların hasarından %{2} fazla üstlenir, onlara lanet işlemez.
Two Lives | 二つの命 | 두 개의 삶 | Две жизни | İki Hayat
Comes as a fighter. The first deadly blow makes him an archer, whole again. | 戦士として現れる。最初の致命傷で弓手となり、全快する。 | 전사로 등장한다. 첫 치명상에 궁수가 되어 완전히 회복한다. | Приходит бойцом. Первый смертельный удар делает его лучником, снова здоровым. | Savaşçı olarak gelir. İlk öldürücü vuruş onu okçu yapar, canı tamdır.
Third Eye | 第三の目 | 세 번째 눈 | Третий глаз | Üçüncü Göz
Fighter: {3}% attack in a wide arc. Archer: {3}% magic in a long line. | 一撃。戦士なら広い弧、弓手なら長い線。得意な力の{3}%。 | 전사면 넓은 호로 공격력 {3}%, 궁수면 긴 줄로 마력 {3}% 피해. | Бойцом бьёт по дуге, лучником — по линии: {3}% атаки или магии. | Savaşçıyken geniş savuruş: %{3} saldırı. Okçuyken uzun çizgi: %{3} büyü.
Dance of Ruin | 破滅の舞 | 파멸의 춤 | Танец гибели | Yıkım Dansı
Dances for {3} seconds, three strikes a second: near him, or as an archer anywhere. | {3}秒舞い、毎秒3回打つ。戦士なら周り、弓手ならどこでも。 | {3}초간 춤추며 매초 세 번 친다. 전사면 주위, 궁수면 어디든. | Танцует {3} сек., бьёт трижды в секунду: бойцом — рядом, лучником — где угодно. | {3} sn boyunca dans eder, saniyede üç vuruş: savaşçıyken yakına, okçuyken her yere.
Four Faces | 四つの顔 | 네 얼굴 | Четыре лица | Dört Baş
Avatars with {1}% of his health and {2}% of his attack fight beside him. One dies for him. | 体力{1}%、攻撃{2}%の化身が共に戦う。1体が身代わりに死ぬ。 | 체력 {1}%, 공격력 {2}%의 화신이 함께 싸운다. 하나가 대신 죽는다. | Рядом бьются аватары: {1}% здоровья, {2}% атаки. Один умрёт вместо него. | Yanında avatarlar dövüşür: %{1} can, %{2} saldırı. Biri onun yerine ölür.
Chorus | 唱和 | 합창 | Хор | Koro
One more avatar, and then a blast around each of them for {1}% magic. | 化身が1体増え、それぞれの周りで魔力の{1}%が炸裂。 | 화신이 하나 늘고, 저마다 주위에서 마력 {1}%로 터진다. | Ещё один аватар, и вокруг каждого взрыв на {1}% магии. | Bir avatar daha, sonra her birinin çevresinde %{1} büyülük patlama.
From Above | 天より降る | 하늘에서 | С небес | Yukarıdan
All avatars vanish and come down around one enemy, each with a blast for {1}% magic. | 化身が皆消え、一人の敵の周りに降りて、それぞれ魔力の{1}%で炸裂。 | 모두 사라졌다가 한 적 주위로 내려와 저마다 마력 {1}%로 터진다. | Аватары исчезают и падают вокруг одного врага, каждый со взрывом на {1}% магии. | Avatarlar kaybolur, bir düşmanın çevresine iner, her biri %{1} büyüyle patlar.
Gathering Storm | 集まる嵐 | 모이는 폭풍 | Буря собирается | Toplanan Fırtına
Each skill makes him hit {1}% harder; at its height all enemies are weak for {3} seconds. | スキルごとに{1}%強く打つ。満ちると嵐が敵全員を{3}秒弱らせる。 | 스킬을 쓸 때마다 {1}% 세진다. 가득 차면 폭풍이 모든 적을 {3}초 약화. | С каждым умением бьёт на {1}% сильнее. На пике буря ослабляет всех врагов на {3} сек. | Her beceriyle %{1} daha sert vurur. Doruğunda fırtına tüm düşmanları {3} sn zayıflatır.
Ninth Wave | 九つ目の風 | 아홉 번째 바람 | Девятый порыв | Dokuzuncu Esinti
A gust ahead for {1}% magic. Every third strikes twice, every ninth three times. | 前方へ魔力の{1}%の突風。3回目は2回、9回目は3回打つ。 | 앞으로 마력 {1}%의 돌풍. 세 번째마다 두 번, 아홉 번째마다 세 번 친다. | Порыв вперёд на {1}% магии. Каждый третий бьёт дважды, каждый девятый — трижды. | Öne %{1} büyülük esinti. Her üçüncüsü iki, her dokuzuncusu üç kez vurur.
Thrown Sky-high | 空高く | 하늘 높이 | До небес | Göğe Savuruş
Throws all near back for {1}% magic, then lifts those still there three times, {2}% each. | 近くの敵を魔力の{1}%で吹き飛ばし、残った者を3回打ち上げる。各{2}%。 | 가까운 적을 마력 {1}%로 밀치고, 남은 자를 세 번 띄운다. 각각 {2}%. | Отбрасывает всех рядом ({1}% магии), а оставшихся трижды подкидывает, по {2}%. | Yakındakileri iter (%{1} büyü), kalanı üç kez havaya kaldırır, her biri %{2}.
Iron Blessing | 鉄の祝福 | 쇠의 축복 | Железное благословение | Demir Kutsama
At the beginning all allies get a shield of {1}% health and hit {2}% harder. | 開始時、味方全員に体力の{1}%のシールド、攻撃{2}%増。 | 시작할 때 모든 아군이 체력 {1}% 보호막을 얻고 {2}% 세게 친다. | В начале у всех союзников щит в {1}% здоровья и +{2}% к ударам. | Başta tüm dostlar %{1} can kalkanı alır ve %{2} daha sert vurur.
Hot Iron | 鉄は熱いうちに | 뜨거운 쇠 | Куй железо | Tavında Demir
Hammers the ground ahead for {1} seconds, {2} blows a second, {3}% magic each. | {1}秒、前方の地面を毎秒{2}回叩く。それぞれ魔力の{3}%。 | {1}초간 앞의 땅을 매초 {2}번 내리친다. 각각 마력 {3}% 피해. | Бьёт молотом землю впереди {1} сек., {2} удара в секунду по {3}% магии. | {1} sn boyunca önündeki yeri döver: saniyede {2} darbe, her biri %{3} büyü.
Black Tiger | 黒い虎 | 검은 호랑이 | Чёрный тигр | Kara Kaplan
Kills all in its way until it bites a boss or a hero, for {1}% of his health at most. | 途中の敵を倒し、ボスか英雄に会うと噛みつく。奪うのは体力の{1}%まで。 | 길목의 적을 죽이다가 보스나 영웅을 만나면 문다. 최대 체력의 {1}%. | Убивает всех на пути, пока не укусит босса или героя: не больше {1}% здоровья. | Yolundakileri öldürür; boss ya da kahramanı ısırınca en çok canının %{1} kadarını alır.
Honey and Moon | 蜜と月 | 꿀과 달 | Мёд и луна | Bal ve Ay
Regains {1}% health every few seconds. After {2} heals he hits {3}% harder for good. | 数秒ごとに{1}%癒える。{2}回で、以後ずっと{3}%強く打つ。 | 몇 초마다 {1}% 회복한다. {2}번 회복하고 나면 내내 {3}% 세게 친다. | Каждые несколько секунд лечится на {1}%. После {2} раз бьёт на {3}% сильнее навсегда. | Birkaç saniyede bir %{1} iyileşir. {2} kez iyileşince hep %{3} daha sert vurur.
Thick Fur | 厚い毛皮 | 두꺼운 털 | Густой мех | Kalın Kürk
Gives {1}% of his health for a shield and shakes off all curses; all near are weak for {3} seconds. | 体力の{1}%をシールドに変え、呪いを払う。近くの敵は{3}秒弱る。 | 체력 {1}%를 보호막으로 바꾸고 저주를 털어낸다. 가까운 적은 {3}초 약화. | Отдаёт {1}% здоровья за щит и стряхивает проклятия; все рядом слабы {3} сек. | Canının %{1} kadarını kalkana çevirir, lanetleri silker; yakındakiler {3} sn zayıf.
Bear Hug | 熊の抱擁 | 곰의 포옹 | Медвежьи объятия | Ayı Kucağı
Gives {1}% of his health for a blow at all near: {3}% attack, and {2}% of what he gave. | 体力の{1}%を捧げて周りを打つ。攻撃の{3}%に、捧げた分の{2}%を加える。 | 체력 {1}%를 바쳐 주위를 친다. 공격력 {3}%에 바친 체력의 {2}%를 더한다. | Отдаёт {1}% здоровья за удар по всем рядом: {3}% атаки и {2}% отданного. | Canının %{1} kadarını verip yakındakilere vurur: %{3} saldırı, verdiğinin %{2} kadarı.
Red Marks | 赤い印 | 붉은 표식 | Красные метки | Kızıl İzler
Each of his hits leaves a mark. Everybody hurts the marked {1}% more. | 当てるたびに印が残り、皆がその者を{1}%強く傷つける。 | 맞힐 때마다 표식이 남아, 그 적은 누구에게나 {1}% 더 다친다. | Каждое попадание — метка: все ранят помеченного на {1}% сильнее. | Her isabeti iz bırakır; iz taşıyan %{1} fazla hasar alır.
Arrow Rain | 矢の雨 | 화살비 | Дождь стрел | Ok Yağmuru
{1} arrows on the strongest enemy and on all around him, {2}% attack each. | 最も強い敵と周りに{1}本の矢。それぞれ攻撃の{2}%。 | 가장 강한 적과 주위에 화살 {1}발. 각각 공격력 {2}% 피해. | {1} стрелы по сильнейшему и всем вокруг, по {2}% атаки. | En güçlüye ve çevresine {1} ok, her biri %{2} saldırı.
Every Mark | 全ての印 | 모든 표식 | Все метки | Bütün İzler
When somebody has five marks, all go off: each takes up to {1}% health, {2}% from a boss or hero. | 誰かの印が5つになると全て爆発。1つで体力の最大{1}%、ボスと英雄は{2}%。 | 누군가 표식이 다섯이면 모두 터진다. 하나에 체력 최대 {1}%, 보스와 영웅은 {2}%. | У кого-то пять меток — взрываются все: каждая снимет до {1}% здоровья, у босса и героя {2}%. | Birinde beş iz olunca hepsi patlar: her biri en çok %{1} can, boss ve kahramanda %{2}.
Under His Wings | 翼の下 | 날개 아래 | Под крылом | Kanatları Altında
Every {1} seconds he shields those near him for {2}% magic. | {1}秒ごとに、近くの味方に魔力の{2}%のシールド。 | {1}초마다 가까운 아군에게 마력 {2}% 보호막. | Каждые {1} сек. закрывает союзников рядом щитом: {2}% магии. | {1} sn'de bir yakındaki dostlara %{2} büyü kalkanı.
Rescue Flight | 救援飛行 | 구조 비행 | Полёт на помощь | Kurtarma Uçuşu
From the ground, he flies to the farthest ally, shields both and cuts all he passes: {1}% attack. | 地上にいれば最も遠い味方へ飛び、2人にシールド。通り過ぎる敵を攻撃の{1}%で斬る。 | 땅에 있으면 가장 먼 아군에게 날아가 둘 다 보호막. 지나치는 적을 공격력 {1}%로 벤다. | С земли летит к дальнему союзнику, щит обоим; врагов на пути режет на {1}% атаки. | Yerdeyse en uzaktaki dosta uçar, ikisine kalkan; geçtiğini %{1} saldırıyla keser.
Across the Sky | 空を渡る | 하늘을 가로질러 | Через всё небо | Göğü Aşarak
From the ground, he flies to and fro over the whole field: {1}% attack to all he passes. | 地上にいれば戦場の端から端まで飛び、通る敵に攻撃の{1}%。 | 땅에 있으면 전장을 이쪽저쪽 가로지르며 지나는 적에게 공격력 {1}% 피해. | С земли летает от края до края поля: {1}% атаки всем на пути. | Yerdeyse bir yandan öbür yana tüm alanı geçer, yolundakilere %{1} saldırı.
One for Each | 一人に一つ | 하나씩 | Каждому по подарку | Herkese Birer
Each enemy gets a present for {1}% attack. Whoever kills that enemy gets one that heals {2}%. | 敵には攻撃の{1}%の贈り物。敵を倒した者には体力{2}%を癒す贈り物。 | 적마다 공격력 {1}% 피해의 선물. 쓰러뜨린 이에겐 체력 {2}% 회복 선물. | Каждому врагу подарок на {1}% атаки. Кто свалит врага, получит лечащий на {2}%. | Her düşmana %{1} saldırılık hediye. Onu deviren, %{2} iyileştiren bir hediye alır.
Empty Sack | 空の袋 | 빈 자루 | Пустой мешок | Boş Çuval
{1} presents for anybody: {2}% attack for the naughty, {3}% health for the nice. | {1}個の贈り物。悪い子には攻撃の{2}%、良い子には体力の{3}%。 | 선물 {1}개. 나쁜 아이에겐 공격력 {2}% 피해, 착한 아이에겐 체력 {3}% 회복. | {1} подарков кому попало: шалунам {2}% атаки, послушным {3}% здоровья. | Rastgele {1} hediye: yaramazlara %{2} saldırı, uslulara %{3} can.
Sledge Ride | そりの突撃 | 썰매 타기 | На санях | Kızak Yolculuğu
On the ground, he drives at the greatest sorcerer: {1}% attack, {2}% magic, more for a happy team. | 地上では最強の術者へ突進。周りに攻撃の{1}%と魔力の{2}%、味方が喜ぶほど強い。 | 땅에서는 최고의 마법사에게 돌진. 공격력 {1}%와 마력 {2}% 피해, 동료가 기쁠수록 강하다. | На земле мчит на сильнейшего чародея: {1}% атаки и {2}% магии, а с весёлым отрядом больше. | Yerdeyken kızağı en büyük büyücüye sürer: %{1} saldırı, %{2} büyü; ekip neşeliyse daha çok.
Meadow | 草原 | 초원 | Луг | Çayır
Autumn Woods | 秋の森 | 가을 숲 | Осенний лес | Sonbahar Ormanı
Amber Desert | 琥珀の砂漠 | 황금 사막 | Янтарная пустыня | Kehribar Çölü
Lighthouse Shore | 灯台の岸 | 등대 해안 | Берег маяка | Fener Kıyısı
Snowfield | 雪原 | 설원 | Снежное поле | Kar Ovası
Silent Ruins | 静かな遺跡 | 고요한 폐허 | Тихие руины | Sessiz Harabeler
Volcano | 火山 | 화산 | Вулкан | Yanardağ
Crypt | 墓所 | 납골당 | Склеп | Mahzen
Glowcap Hollow | 光る茸の窪地 | 빛버섯 골짜기 | Лощина светогрибов | Işıkmantar Oyuğu
Slime Springs | スライムの泉 | 슬라임 샘 | Источники слизней | Balçık Pınarları
Old Quarry | 古い石切り場 | 낡은 채석장 | Старый карьер | Eski Taş Ocağı
Moonlit Gorge | 月影の谷 | 달빛 협곡 | Лунное ущелье | Ay Işığı Boğazı
Masquerade Garden | 仮面の庭 | 가면 정원 | Сад маскарада | Maskeli Bahçe
Black Fen | 黒い沼 | 검은 늪 | Чёрная топь | Kara Bataklık
Lantern Glade | 灯籠の木立 | 등불 숲 | Поляна фонарей | Fener Açıklığı
Rusted Forge | 錆びた鍛冶場 | 녹슨 대장간 | Ржавая кузница | Paslı Ocak
Storm Heights | 嵐の高地 | 폭풍 고지 | Штормовые высоты | Fırtına Tepeleri
Thornwild | 茨の原野 | 가시 황야 | Терновая глушь | Diken Yabanı
Cinder Plain | 灰の平原 | 잿더미 평원 | Пепельная равнина | Kül Ovası
Last Gate | 最後の門 | 마지막 문 | Последние врата | Son Kapı
Normal | 普通 | 보통 | Обычный | Normal
Hard | 難しい | 어려움 | Трудный | Zor
Second Blow | 二の太刀 | 두 번째 일격 | Второй удар | İkinci Darbe
Strikes once more for {x}. | もう一度{x}ダメージ。 | {x} 피해를 한 번 더 준다. | Бьёт ещё раз на {x}. | Bir kez daha {x} hasar verir.
Throws the enemy back and strikes for {x}. | 敵を突き飛ばし、{x}ダメージ。 | 적을 밀쳐 내고 {x} 피해. | Отбрасывает врага и бьёт на {x}. | Düşmanı geri atar ve {x} hasar verir.
Strikes for {x} and holds in place for {3} seconds. | {x}ダメージを与え、{3}秒縛る。 | {x} 피해를 주고 {3}초 묶는다. | Бьёт на {x} и держит на месте {3} сек. | {x} hasar verir ve {3} sn yerinde tutar.
Frost | 霜 | 서리 | Мороз | Ayaz
Strikes for {x} and slows for {3} seconds. | {x}ダメージを与え、{3}秒間、動きを遅くする。 | {x} 피해를 주고 {3}초 느리게 한다. | Бьёт на {x} и замедляет на {3} сек. | {x} hasar verir ve {3} sn yavaşlatır.
Strikes for {x}; the enemy suffers more for {3} seconds. | {x}ダメージ。敵は{3}秒もろくなる。 | {x} 피해. 적이 {3}초 동안 피해를 더 입는다. | Бьёт на {x}; враг {3} сек. уязвимее. | {x} hasar verir; düşman {3} sn daha çok hasar alır.
Strikes for {x} and takes all blessings away. | {x}ダメージを与え、加護をすべて消す。 | {x} 피해를 주고 모든 축복을 없앤다. | Бьёт на {x} и снимает все усиления. | {x} hasar verir ve tüm kutsamaları siler.
Disarming | 武装解除 | 무장 해제 | Разоружение | Silahsızlandırma
Strikes for {x}; the enemy can't attack for {3} seconds. | {x}ダメージ。敵は{3}秒攻撃できない。 | {x} 피해. 적이 {3}초 동안 공격할 수 없다. | Бьёт на {x}; враг {3} сек. не атакует. | {x} hasar verir; düşman {3} sn saldıramaz.
Stun | 気絶 | 기절 | Оглушение | Sersemletme
Weakness | 弱体 | 약화 | Слабость | Zayıflık
Strikes for {x} and weakens for {3} seconds. | {x}ダメージを与え、{3}秒弱らせる。 | {x} 피해를 주고 {3}초 약화시킨다. | Бьёт на {x} и ослабляет на {3} сек. | {x} hasar verir ve {3} sn zayıflatır.
Strikes for {x} and burns; the fire leaps on to others. | {x}ダメージを与えて燃やし、飛び火する。 | {x} 피해를 주고 태우며 불이 옮는다. | Бьёт на {x} и жжёт; огонь перекинется на других. | {x} hasar verir ve yakar; ateş sıçrar.
Last Blow | とどめの一撃 | 마지막 일격 | Последний удар | Son Darbe
Strikes for {x}; below {3}% health all but bosses fall. | {x}ダメージ。ボス以外は体力{3}%未満で即死。 | {x} 피해. 보스 외 체력 {3}% 미만 즉사. | Бьёт на {x} и добивает всех ниже {3}% здоровья, кроме боссов. | {x} hasar; canı %{3} altındakini bitirir, boss hariç.
Ice Burst | 氷の爆発 | 얼음 폭발 | Ледяной взрыв | Buz Patlaması
Bursts for {x} and slows all around for {3} seconds. | {x}ダメージの爆発。周囲の動きを{3}秒間遅くする。 | {x} 폭발 피해. 주위를 {3}초 느리게 한다. | Взрыв на {x}, замедляет всех вокруг на {3} сек. | {x} hasarla patlar ve çevreyi {3} sn yavaşlatır.
Fire Burst | 火の爆発 | 불꽃 폭발 | Огненный взрыв | Ateş Patlaması
Bursts for {x} and burns all around for {3} seconds. | {x}ダメージの爆発。周囲を{3}秒焼く。 | {x} 폭발 피해. 주위를 {3}초 태운다. | Взрыв на {x}, жжёт всех вокруг {3} сек. | {x} hasarla patlar ve çevreyi {3} sn yakar.
Burst | 炸裂 | 파열 | Разрыв | Patlayış
Bursts for {x} among the enemies. | 敵の中で{x}ダメージの爆発。 | 적들 사이에서 {x} 폭발 피해. | Взрывается на {x} среди врагов. | Düşmanın ortasında {x} hasarla patlar.
Dread | 恐怖 | 공포 | Ужас | Dehşet
Bursts for {x} and frightens for {3} seconds. | {x}ダメージの爆発。{3}秒怯えさせる。 | {x} 폭발 피해. {3}초 겁을 준다. | Взрыв на {x}, пугает на {3} сек. | {x} hasarla patlar ve {3} sn korkutur.
Dull Blades | 鈍い刃 | 무딘 칼날 | Тупые клинки | Kör Bıçaklar
Bursts for {x}; nobody near can attack for {3} seconds. | {x}ダメージの爆発。近くの敵は{3}秒攻撃できない。 | {x} 폭발 피해. 근처의 적은 {3}초 공격할 수 없다. | Взрыв на {x}; никто рядом {3} сек. не атакует. | {x} hasarla patlar; yakındakiler {3} sn saldıramaz.
Bulwark | 防塁 | 방벽 | Оплот | Siper
Bursts for {x} and shields the wall. | {x}ダメージの爆発。城壁にシールドを張る。 | {x} 폭발 피해. 성벽에 보호막을 준다. | Взрыв на {x}, закрывает стену щитом. | {x} hasarla patlar ve sura kalkan verir.
Mercy | 慈悲 | 자비 | Милосердие | Merhamet
Bursts for {x} and heals your side. | {x}ダメージの爆発。味方を癒す。 | {x} 폭발 피해. 아군을 치유한다. | Взрыв на {x}, лечит союзников. | {x} hasarla patlar ve tarafını iyileştirir.
Deep Wound | 深い傷 | 깊은 상처 | Глубокая рана | Derin Yara
Bursts for {x}; wounds bleed for {3} seconds. | {x}ダメージの爆発。{3}秒出血させる。 | {x} 폭발 피해. {3}초 동안 피 흘리게 한다. | Взрыв на {x}; раны кровоточат {3} сек. | {x} hasarla patlar; yaralar {3} sn kanar.
Gale | 疾風 | 강풍 | Шквал | Bora
Bursts for {x} and blows the enemies away. | {x}ダメージの爆発。敵を吹き飛ばす。 | {x} 폭발 피해. 적을 날려 보낸다. | Взрыв на {x}, сдувает врагов прочь. | {x} hasarla patlar ve düşmanları savurur.
Bursts for {x} and blows the target far away. | {x}ダメージの爆発。当たった敵を遠くへ吹き飛ばす。 | {x} 폭발 피해. 맞은 적을 멀리 날려 보낸다. | Взрыв на {x}, поражённого уносит далеко. | {x} hasarla patlar ve vurulanı uzağa savurur.
Piercing | 貫通 | 관통 | Пробивание | Delici
Bursts for {x}; part of it is unstoppable. | {x}ダメージの爆発。一部は何にも防げない。 | {x} 폭발 피해. 일부는 무엇으로도 막지 못한다. | Взрыв на {x}; часть урона не остановить. | {x} hasarla patlar; bir kısmını hiçbir şey durduramaz.
Splinters | 破片 | 파편 | Осколки | Şarapnel
Strikes for {x}; half of that hits all around. | {x}ダメージ。半分は周囲にも当たる。 | {x} 피해. 절반은 주위에도 준다. | Бьёт на {x}; половина достаётся всем вокруг. | {x} hasar verir; yarısı çevredekilere de değer.
Bad Company | 巻き添え | 나쁜 친구들 | Дурная компания | Kötü Arkadaş
All around the target suffer {x}, and later blows hurt them more. | 的の周りの敵に{x}ダメージ。以後の被ダメージも増える。 | 맞은 적 주위에 {x} 피해. 이후 공격에도 더 다친다. | Все рядом с целью теряют {x} и становятся уязвимее. | Hedefin çevresi {x} can yitirir, sonraki darbeler de daha çok acıtır.
Thunderbell | 雷の鐘 | 천둥 종 | Громовой колокол | Gök Çanı
Bursts for {x} and stuns all around for {3} seconds. | {x}ダメージの爆発。周囲を{3}秒気絶させる。 | {x} 폭발 피해. 주위를 {3}초 기절시킨다. | Взрыв на {x}, оглушает всех вокруг на {3} сек. | {x} hasarla patlar ve çevreyi {3} sn sersemletir.
Bursts for {x} and weakens all around for {3} seconds. | {x}ダメージの爆発。周囲を{3}秒弱らせる。 | {x} 폭발 피해. 주위를 {3}초 약화시킨다. | Взрыв на {x}, ослабляет всех вокруг на {3} сек. | {x} hasarla patlar ve çevreyi {3} sn zayıflatır.
Bursts for {x}; below {3}% health all but bosses fall. | {x}ダメージの爆発。ボス以外は体力{3}%未満で即死。 | {x} 폭발 피해. 보스 외 체력 {3}% 미만 즉사. | Взрыв на {x}, добивает всех ниже {3}% здоровья, кроме боссов. | {x} hasarla patlar; canı %{3} altındaki ölür, boss hariç.
Steady Hand | 確かな手 | 흔들림 없는 손 | Твёрдая рука | Sağlam El
The gun fires {1} times a second. | 銃が毎秒{1}回撃つ。 | 총이 매초 {1}번 쏜다. | Выстрелов ружья за секунду: {1}. | Silah saniyede {1} kez ateş eder.
Mason | 石工 | 석공 | Каменщик | Duvarcı
The gun fires, and the wall heals {x} a second. | 自動射撃中、城壁が毎秒{x}直る。 | 자동 사격. 성벽이 매초 {x} 회복된다. | Ружьё стреляет, стена чинится на {x} в секунду. | Silah ateş eder, sur saniyede {x} onarılır.
Field Doctor | 野戦医 | 야전 의사 | Полевой лекарь | Sahra Hekimi
The gun fires, and allies heal {x} a second. | 自動射撃中、全員が毎秒{x}癒える。 | 자동 사격. 모두가 매초 {x} 회복한다. | Ружьё стреляет, все лечатся на {x} в секунду. | Silah ateş eder, herkes saniyede {x} iyileşir.
War Song | 戦の歌 | 전쟁의 노래 | Песнь войны | Savaş Şarkısı
The gun fires, and heroes strike {x} harder. | 自動射撃中、英雄の攻撃が{x}上がる。 | 자동 사격. 영웅의 공격력이 {x} 오른다. | Ружьё стреляет, герои бьют на {x} сильнее. | Silah ateş eder, kahramanlar {x} fazla vurur.
Banner | 旗 | 깃발 | Знамя | Sancak
The gun fires, and heroes strike {2}% harder. | 自動射撃中、英雄の攻撃が{2}%上がる。 | 자동 사격. 영웅의 공격력이 {2}% 오른다. | Ружьё стреляет, герои бьют на {2}% сильнее. | Silah ateş eder, kahramanlar %{2} daha sert vurur.
Fairy Song | 妖精の歌 | 요정의 노래 | Песнь фей | Peri Şarkısı
The gun fires, and fairies strike {x} harder. | 自動射撃中、妖精の攻撃が{x}上がる。 | 자동 사격. 요정의 공격력이 {x} 오른다. | Ружьё стреляет, феи бьют на {x} сильнее. | Silah ateş eder, periler {x} fazla vurur.
Thoughts | 思索 | 생각 | Мысли | Düşünceler
The gun fires, and magic strikes {2}% harder. | 自動射撃中、魔法が{2}%強くなる。 | 자동 사격. 마법이 {2}% 강해진다. | Ружьё стреляет, магия бьёт на {2}% сильнее. | Silah ateş eder, büyü %{2} daha sert vurur.
Growing Wall | 育つ城壁 | 자라는 성벽 | Растущая стена | Büyüyen Sur
The gun fires, and each second the wall's shield is whole again. | 自動射撃中、城壁のシールドが毎秒全回復する。 | 자동 사격. 성벽 보호막이 매초 다시 찬다. | Ружьё стреляет, щит стены каждую секунду снова цел. | Silah ateş eder, surun kalkanı her saniye yenilenir.
The gun fires, the wall suffers {3}% less, and each second its shield is whole again. | 自動射撃中、城壁の受けるダメージが{3}%減り、シールドが毎秒全回復する。 | 자동 사격. 성벽이 받는 피해가 {3}% 줄고, 보호막이 매초 다시 찬다. | Ружьё стреляет, стена страдает на {3}% меньше, её щит каждую секунду снова цел. | Silah ateş eder, sur %{3} az hasar alır, kalkanı her saniye yenilenir.
The gun fires, and heroes suffer {x} less from each blow. | 自動射撃中、英雄の受けるダメージが{x}減る。 | 자동 사격. 영웅이 받는 공격 피해가 {x} 줄어든다. | Ружьё стреляет, каждый удар ранит героев на {x} меньше. | Silah ateş eder, kahramanlar her darbede {x} az hasar alır.
The gun fires, and heroes suffer {3}% and {x} less from each blow. | 自動射撃中、英雄の受けるダメージが{3}%減り、さらに{x}減る。 | 자동 사격. 영웅이 받는 공격 피해가 {3}% 줄고, {x} 더 줄어든다. | Ружьё стреляет, каждый удар ранит героев на {3}% и ещё на {x} меньше. | Silah ateş eder, kahramanlar her darbede %{3} ve ayrıca {x} az hasar alır.
The gun fires, and heroes' critical hits hurt more. | 自動射撃中、英雄の会心の威力が上がる。 | 자동 사격. 영웅의 치명타가 강해진다. | Ружьё стреляет, критические удары героев сильнее. | Silah ateş eder, kahramanların kritikleri sertleşir.
Marksman | 名射手 | 명사수 | Меткий стрелок | Nişancı
The gun fires, and its critical hits hurt {3}% more. | 自動射撃の会心の威力が{3}%上がる。 | 자동 사격. 총의 치명타가 {3}% 강해진다. | Ружьё стреляет, его критические удары сильнее на {3}%. | Silah ateş eder, kritikleri %{3} sertleşir.
The gun fires, its critical hits hurt {3}% more, and magic strikes {2}% harder. | 自動射撃の会心の威力が{3}%上がり、魔法が{2}%強くなる。 | 자동 사격. 총의 치명타가 {3}%, 마법이 {2}% 강해진다. | Ружьё стреляет, его критические удары сильнее на {3}%, магия — на {2}%. | Silah ateş eder, kritikleri %{3} sertleşir, büyü %{2} daha sert vurur.
Fairy Eyes | 妖精の目 | 요정의 눈 | Глаза фей | Peri Gözleri
The gun fires, and the fairies' critical hits hurt more. | 自動射撃中、妖精の会心の威力が上がる。 | 자동 사격. 요정의 치명타가 강해진다. | Ружьё стреляет, критические удары фей сильнее. | Silah ateş eder, perilerin kritikleri sertleşir.
Patience | 忍耐 | 인내 | Терпение | Sabır
The gun rests and fills your burst; the wall keeps a shield. | 銃は休み、バーストを溜め、城壁はシールドを保つ。 | 총은 쉬며 버스트를 채우고 성벽은 보호막을 유지한다. | Ружьё отдыхает и копит беглый огонь; у стены всегда щит. | Silah dinlenir, seri atışı besler; sur hep kalkanlı kalır.
Gun | 銃 | 총 | Ружьё | Silah
Armour | 鎧 | 갑옷 | Доспех | Zırh
Gloves | 手袋 | 장갑 | Перчатки | Eldiven
A curtain of snow. | 雪の幕を。 | 눈의 장막을. | Снежный занавес. | Kardan bir perde.
A new cannon for your wall. | 城壁に新しい大砲。 | 성벽에 새 대포. | Новая пушка на вашу стену. | Surun için yeni bir top.
A new card for your hand. | 手札に新しいカード。 | 손패에 새 카드. | Новая карта в вашу руку. | Elin için yeni bir kart.
A new fairy at your side. | そばに新しい妖精。 | 곁에 새 요정. | Новая фея рядом с вами. | Yanında yeni bir peri.
A share for me. | 私の取り分をもらおう。 | 내 몫을 다오. | Моя доля. | Payımı isterim.
A star for you. | あなたに星をひとつ。 | 너에게 별 하나. | Звезда для тебя. | Sana bir yıldız.
Above {1}% health he attacks {2}% faster. | 体力{1}%以上で攻撃が{2}%速くなる。 | 체력 {1}% 이상이면 공격이 {2}% 빨라진다. | Выше {1}% здоровья атакует на {2}% быстрее. | Canı %{1} üstündeyken %{2} daha hızlı vurur.
Once any hero has died, the wearer's skills come {1}% sooner. | 英雄が1人倒れた後、スキルが{1}%早くなる。 | 첫 영웅이 쓰러진 뒤 스킬이 {1}% 빨라진다. | После гибели первого героя умения готовы на {1}% раньше. | İlk kahraman kaybında becerileri %{1} erken gelir.
Again, from the top! | もう一度、最初から！ | 처음부터 다시! | Ещё раз, с начала! | Baştan, bir daha!
Against enemies healthier than himself he hits past armour {1}% more often. | 自分より体力の多い敵への防御無視が{1}%増える。 | 자신보다 체력이 많은 적에게 방어 무시 확률 {1}% 증가. | Пробивает броню тех, кто здоровее его, на {1}% чаще. | Canı daha çok olana %{1} daha sık kesin vurur.
All of you at once! | 全員まとめて来い！ | 한꺼번에 덤벼라! | Все сразу! | Hepiniz birden!
And bow! | そして、お辞儀！ | 그리고 인사! | И поклон! | Ve selam!
Answering Wall | 応える城壁 | 응답하는 성벽 | Ответная стена | Öç Alan Sur
Away with you! | 消えなさい！ | 썩 물러가라! | Прочь отсюда! | Defolun!
Back to the Wall | 城壁を背に | 성벽을 등지고 | Спиной к стене | Sırtı Surda
Begins with a shield of {1}% of his health. | 体力の{1}%のシールドで始まる。 | 체력의 {1}%만큼 보호막을 갖고 시작한다. | Начинает со щитом в {1}% здоровья. | Kalkanla başlar: canının %{1} kadarı.
Behind a shield he parries {1}% better. | シールド中は受け流しが{1}%増える。 | 보호막이 있으면 {1}% 더 잘 막는다. | Со щитом парирует на {1}% лучше. | Kalkan ardında %{1} daha iyi savuşturur.
Behind you. | 後ろだ。 | 네 뒤다. | Позади тебя. | Arkandayım.
Below {1}% health he heals {2}% a second. | 体力{1}%未満で毎秒{2}%回復。 | 체력 {1}% 미만이면 매초 {2}% 회복한다. | Ниже {1}% здоровья лечится на {2}% в секунду. | Canı %{1} altındayken saniyede %{2} iyileşir.
Below {1}% health he strikes {2}% harder. | 体力{1}%未満で{2}%強く打つ。 | 체력 {1}% 미만이면 {2}% 더 세게 친다. | Ниже {1}% здоровья бьёт на {2}% сильнее. | Canı %{1} altındayken %{2} daha sert vurur.
Berserker's Belt | 狂戦士の帯 | 광전사의 허리띠 | Пояс берсерка | Berserker Kemeri
Black Volley | 黒の斉射 | 검은 일제사격 | Чёрный залп | Kara Yaylım
Bloom! | 咲け！ | 피어나라! | Цветите! | Çiçek açın!
Being struck sometimes heals him for {2}% of his health. | 攻撃を受けると時々、体力が{2}%回復する。 | 맞으면 때때로 체력을 {2}% 회복한다. | Получив удар, иногда лечится на {2}% здоровья. | Darbe yiyince bazen canının %{2} kadarı iyileşir.
Boss Alarm | ボス警報 | 보스 경보 | Сигнал о боссе | Boss Alarmı
Both of us! | ふたり一緒に！ | 둘이 함께! | Мы оба! | İkimiz birden!
Breathe deeply. | 深く息を吸って。 | 깊이 들이마셔라. | Дышите глубже. | Derin nefes al.
Brother's Chain | 兄弟の鎖 | 형제의 사슬 | Братская цепь | Kardeş Zinciri
Brr. | ぶるる。 | 으으, 추워. | Бр-р. | Brrr.
Bully's Boots | 乱暴者の靴 | 불량배의 장화 | Сапоги задиры | Zorba Çizmesi
Catch. | 受け取れ。 | 받아라. | Лови. | Yakala.
Children of the woods, come! | 森の子らよ、来い！ | 숲의 아이들아, 오너라! | Дети леса, ко мне! | Ormanın çocukları, gelin!
Closer. | もっと近くへ。 | 더 가까이. | Ближе. | Yaklaş.
Cold feet? | 足が冷えたかい？ | 발이 시리냐? | Ноги замёрзли? | Ayakların mı üşüdü?
Colours high! | 旗を高く！ | 깃발을 높이! | Выше знамёна! | Bayraklar yukarı!
Come to mother. | 母のもとへおいで。 | 엄마에게 오렴. | Идите к маме. | Anneye gelin.
Count the stars with me. | 一緒に星を数えよう。 | 함께 별을 세자. | Считай со мной звёзды. | Yıldızları benimle say.
Dancers! | 踊り子たち！ | 무희들아! | Танцоры! | Dansçılar!
Do not cross this line. | この線を越えるな。 | 이 선을 넘지 마라. | За эту черту ни шагу. | Bu çizgiyi geçme.
Double Charge | 二重装填 | 이중 장전 | Двойной заряд | Çift Barut
Down! | 伏せろ！ | 엎드려라! | Ложись! | Yere yat!
Drop your weapons! | 武器を捨てろ！ | 무기를 버려라! | Бросай оружие! | Silahları bırakın!
Each fallen hero makes the wearer's skills {1}% stronger. | 英雄が倒れるたび、スキルが{1}%強くなる。 | 영웅이 쓰러질 때마다 스킬이 {1}% 강해진다. | С каждым павшим героем умения сильнее на {1}%. | Her kahraman kaybı becerilerini %{1} güçlendirir.
Each kill heals him for {1}%. | 倒すたびに{1}%回復する。 | 처치할 때마다 {1}% 회복한다. | Каждое убийство лечит на {1}%. | Her öldürüş %{1} iyileştirir.
Elemental Ward | 属性の守り | 속성의 수호 | Защита стихий | Element Koruması
Everybody pays. | 全員に払ってもらう。 | 모두 값을 치른다. | Платят все. | Herkes öder.
Everything we have! | 全部ぶつけろ！ | 모두 쏟아부어라! | Всё, что есть! | Elimizde ne varsa!
Feather Dress | 羽の衣 | 깃털 옷 | Наряд из перьев | Tüy Elbise
Feel that? | 感じるか？ | 느껴지느냐? | Чувствуешь? | Hissettin mi?
Falls {1} seconds later, but for good. | 倒れても{1}秒戦う。復活不可。 | {1}초 더 싸우고 영영 쓰러진다. | Гибнет на {1} сек. позже, но навсегда. | {1} sn geç düşer ama bir daha kalkmaz.
First Strike | 先制の一撃 | 선제 일격 | Первый удар | İlk Vuruş
Fly, little one. | 飛べ、小さき者よ。 | 날아라, 꼬마야. | Лети, малыш. | Uç, küçüğüm.
For the first {1} seconds whoever hurts the wall suffers {2}% of that himself. | 最初の{1}秒、城壁を傷つけた者はその{2}%を受ける。 | 처음 {1}초 동안 성벽을 친 적은 그 피해의 {2}%를 돌려받는다. | Первые {1} сек. бьющему стену вернётся {2}% урона. | İlk {1} sn sura vuran, hasarın %{2} kadarını kendi görür.
For {1} seconds after the cannon the wall suffers {2}% less. | 大砲の後{1}秒間、城壁の被害が{2}%減る。 | 대포를 쏜 뒤 {1}초 동안 성벽 피해가 {2}% 줄어든다. | Ещё {1} сек. после выстрела пушки урон стене на {2}% меньше. | Top atışından sonra sur {1} sn %{2} daha az hasar görür.
Freeze, dance, forget. | 凍えて、踊って、忘れなさい。 | 얼고, 춤추고, 잊어라. | Мёрзни, танцуй, забудь. | Don, dans et, unut.
Front rank! | 前列、構え！ | 앞줄! | Первый ряд! | Ön sıra!
Farther than you think. | 思ったより遠くまで。 | 생각보다 더 멀리. | Дальше, чем ты думаешь. | Sandığından uzağa.
Ghost Shroud | 幽霊の帳 | 유령의 장막 | Саван призрака | Hayalet Örtüsü
Giant Killer | 巨人殺し | 거인 사냥꾼 | Убийца великанов | Dev Avcısı
Glass Armour | 硝子の鎧 | 유리 갑옷 | Стеклянный доспех | Cam Zırh
Go on. Break it. | さあ、壊してみろ。 | 어서 부숴 봐라. | Давай. Разбей. | Hadi. Kır onu.
Gold Volley | 金の斉射 | 금빛 일제사격 | Золотой залп | Altın Yaylım
Grey Volley | 灰の斉射 | 잿빛 일제사격 | Серый залп | Gri Yaylım
Grow faster! | もっと早く育て！ | 더 빨리 자라라! | Растите быстрее! | Daha hızlı büyüyün!
Guilty. | 有罪。 | 유죄. | Виновны. | Suçlu.
Gunner's Apron | 砲手の前掛け | 포수의 앞치마 | Фартук пушкаря | Topçu Önlüğü
Have a taste. | 味見をどうぞ。 | 맛 좀 봐라. | Отведай. | Bir tat bakalım.
He heals {1}% better, and is healed better, too. | 与える回復と受ける回復が{1}%増。 | 주고받는 치유가 {1}% 늘어난다. | Лечит и лечится на {1}% лучше. | %{1} daha iyi iyileştirir ve iyileşir.
Hedgehog Mail | 針鼠の鎖帷子 | 고슴도치 갑옷 | Ежовая кольчуга | Kirpi Zırhı
His fall is a blast. | 倒れる時に爆発する。 | 쓰러지며 폭발한다. | Погибая, взрывается. | Düşerken patlar.
His first blow is a critical hit, and {1}% harder. | 最初の一撃は必ず会心、{1}%強い。 | 첫 공격은 치명타이며 {1}% 더 강하다. | Первый удар — критический и сильнее на {1}%. | İlk darbesi kritiktir, %{1} daha sert.
Hunter's Coat | 狩人の上着 | 사냥꾼의 외투 | Куртка охотника | Avcı Ceketi
I am all fire! | 私は炎そのもの！ | 나는 불 그 자체다! | Я весь — огонь! | Baştan ayağa ateşim!
I am hungry. Sorry. | 腹が減った。すまんな。 | 배가 고파. 미안해. | Я проголодался. Извини. | Açım. Üzgünüm.
Keep in line, please. | 列を乱さないで。 | 줄을 서 주세요. | Не выходите из строя. | Sırayı bozmayın lütfen.
Ladders, now! | はしごだ、今！ | 사다리를 올려라! | Лестницы, живо! | Merdivenler, hemen!
Last Bullet | 最後の弾丸 | 마지막 탄환 | Последняя пуля | Son Mermi
Leech Ring | 蛭の指輪 | 거머리 반지 | Кольцо-пиявка | Sülük Yüzüğü
Lion's Mane | 獅子のたてがみ | 사자의 갈기 | Львиная грива | Aslan Yelesi
Heals for {1}% of the damage that his blows deal. | 攻撃で与えたダメージの{1}%だけ回復する。 | 공격으로 준 피해의 {1}%만큼 회복한다. | Лечится на {1}% урона своих ударов. | Verdiği hasarın %{1} kadarını can olarak alır.
Mind your ears! | 耳をふさげ！ | 귀를 막아라! | Берегите уши! | Kulaklarınızı koruyun!
Look down. | 下を見ろ。 | 아래를 봐라. | Смотри вниз. | Aşağı bak.
Look up. | 上を見ろ。 | 위를 봐라. | Смотри вверх. | Yukarı bak.
Loose the hounds! | 猟犬を放て！ | 사냥개를 풀어라! | Спустить гончих! | Tazıları salın!
Lotus Robe | 蓮の衣 | 연꽃 도포 | Одеяние лотоса | Lotus Cübbesi
Mail of the Guard | 衛兵の鎖帷子 | 근위병의 갑옷 | Кольчуга стража | Muhafız Zırhı
Mason's Trowel | 石工のこて | 석공의 흙손 | Мастерок каменщика | Duvarcı Malası
Mind the spray! | しぶきに注意！ | 물보라 조심! | Берегись брызг! | Serpintiye dikkat!
Moss Cloak | 苔の外套 | 이끼 망토 | Плащ из мха | Yosun Pelerin
Mourning Veil | 喪のヴェール | 애도의 베일 | Траурная вуаль | Yas Peçesi
My ground! | ここはおれの地だ！ | 여긴 내 땅이다! | Моя земля! | Benim toprağım!
My guard! | 衛兵、集まれ！ | 근위병! | Стража, ко мне! | Muhafızlarım!
New magic for your gun. | 銃に新しい魔法。 | 총에 새 마법. | Новая магия для вашего ружья. | Silahın için yeni büyü.
No wall is that high. | そんなに高い城壁はない。 | 그렇게 높은 벽은 없다. | Таких высоких стен нет. | Hiçbir sur o kadar yüksek değil.
Nobody moves! | 誰も動くな！ | 아무도 움직이지 마라! | Никому не двигаться! | Kimse kıpırdamasın!
Now the spark. | さあ、火花を。 | 이제 불꽃을. | А теперь искра. | Şimdi kıvılcım.
Now you see them. | ほら、見えた。 | 이제 보이지. | Вот теперь видно. | İşte göründüler.
Oak Shield | 樫の盾 | 참나무 방패 | Дубовый щит | Meşe Kalkan
Oath of Revenge | 復讐の誓い | 복수의 맹세 | Клятва мести | İntikam Yemini
One bite. | ひと口で。 | 한입이면 돼. | Один укус. | Bir ısırık.
Suffers only half from 1 blow in 5. | 受ける攻撃の5回に1回はダメージ半減。 | 다섯 번에 한 번은 피해를 절반만 입는다. | Каждый пятый удар по нему вполсилы. | Beş darbeden biri yarı acıtır.
One blow in five comes back with {2}% of its strength. | 攻撃を受けると5回に1回、ダメージの{2}%を返す。 | 다섯 번에 한 번 피해의 {2}%를 되갚는다. | Каждый пятый удар вернётся врагу с {2}% силы. | Beş darbeden biri %{2} güçle geri döner.
Stuns with 1 blow in 10. | 10回に1回、気絶させる。 | 열 번에 한 번 기절시킨다. | Каждый десятый удар оглушает. | On darbeden biri sersemletir.
One of you must grow. | 誰かひとり、大きくなれ。 | 너희 중 하나는 자라야 한다. | Один из вас должен вырасти. | Biriniz büyümeli.
One, two, three, four. | 一、二、三、四。 | 하나, 둘, 셋, 넷. | Раз, два, три, четыре. | Bir, iki, üç, dört.
Out, out, wild ones! | 出ておいで、荒くれども！ | 나와라, 거친 녀석들아! | Выходите, дикие! | Çıkın, yabaniler!
Places, everybody! | 位置について！ | 모두 제자리로! | Все по местам! | Herkes yerine!
Powder Vest | 火薬の胴着 | 화약 조끼 | Пороховой жилет | Barut Yeleği
Red Volley | 赤の斉射 | 붉은 일제사격 | Красный залп | Kızıl Yaylım
Rise, storm! | 嵐よ、起これ！ | 폭풍아, 일어나라! | Буря, восстань! | Kop, fırtına!
Second Wall | 第二の城壁 | 두 번째 성벽 | Вторая стена | İkinci Sur
Shake! | 揺れろ！ | 흔들려라! | Дрожите! | Sarsıl!
Share my poison. | 毒を分けてあげる。 | 내 독을 나눠 가져라. | Разделите мой яд. | Zehrimi paylaşın.
Sing for me, little lights. | 歌っておくれ、小さな灯よ。 | 노래해 다오, 작은 빛들아. | Спойте мне, огоньки. | Bana şarkı söyleyin, küçük ışıklar.
Sink. | 沈め。 | 가라앉아라. | Тони. | Bat.
Six graves, six guests. | 六つの墓に、六人の客。 | 무덤 여섯, 손님 여섯. | Шесть могил, шесть гостей. | Altı mezar, altı konuk.
Slow down. | ゆっくりと。 | 천천히. | Помедленнее. | Yavaşla.
Stand before me. | 前に立て。 | 내 앞에 서라. | Встань передо мной. | Önümde dur.
Stay in my circle. | 私の円から出るな。 | 내 원 안에 있어라. | Оставайся в моём круге. | Çemberimde kal.
Suffers {1}% less from the element that beats his own. | 自分の苦手な属性から受けるダメージが{1}%減る。 | 상성이 불리한 속성에게 받는 피해가 {1}% 줄어든다. | Урон от стихии, что сильнее его собственной, меньше на {1}%. | Kendi elementini yenen elementten %{1} daha az hasar görür.
Surround them! | 取り囲め！ | 포위하라! | Окружай их! | Kuşatın!
Takes a part of what the weakest of the others suffers. | 最も弱い仲間が受けるダメージの一部を引き受ける。 | 가장 약한 동료의 피해를 일부 대신 받는다. | Берёт на себя часть урона слабейшего. | En zayıf dostun aldığı hasarı paylaşır.
That one. All of you. | あれだ。全員で。 | 저놈이다. 모두 함께. | Вон того. Все вместе. | Şunu. Hepiniz.
The wall withstands the blow that would tear it down, once. | 城壁を崩すはずの一撃に、一度だけ耐える。 | 성벽을 무너뜨릴 공격을 한 번 버틴다. | Один раз стена выдержит удар, который её разрушил бы. | Sur, onu yıkacak darbeye bir kez dayanır.
The cannon is {1}% stronger. | 大砲が{1}%強くなる。 | 대포가 {1}% 강해진다. | Пушка сильнее на {1}%. | Top %{1} daha güçlüdür.
The court will count your sins. | 法廷が罪を数える。 | 법정이 너의 죄를 센다. | Суд сочтёт ваши грехи. | Mahkeme günahlarını sayacak.
The first hit can't hurt him. | 最初の一撃は効かない。 | 첫 공격은 통하지 않는다. | Первый удар ему нипочём. | İlk darbe işlemez.
The first blow on the wall is answered with a wave. | 城壁への最初の一撃に波で応える。 | 성벽이 받은 첫 공격에 파도로 답한다. | На первый удар по стене отвечает волна. | Sura inen ilk darbeye dalga karşılık verir.
The sea is coming with me. | 海も一緒に来る。 | 바다가 나와 함께 온다. | Море идёт со мной. | Deniz benimle geliyor.
This one will hurt. | これは痛いぞ。 | 이건 아플 거다. | Вот это будет больно. | Canın yanacak.
Thorny Wall | 棘の城壁 | 가시 성벽 | Колючая стена | Dikenli Sur
Three, two, one, anvil! | 三、二、一、金床！ | 셋, 둘, 하나, 모루! | Три, два, один, наковальня! | Üç, iki, bir, örs!
Through the reeds! | 葦の中を抜けて！ | 갈대 사이로! | Сквозь камыши! | Sazların içinden!
Thunder Gloves | 雷の手袋 | 천둥 장갑 | Громовые перчатки | Gök Gürültüsü Eldiveni
Thunder first! | まずは雷から！ | 천둥이 먼저다! | Сначала гром! | Önce gök gürültüsü!
Time is up. | 時間切れだ。 | 시간이 다 됐다. | Время вышло. | Süre doldu.
Too close! | 近すぎる！ | 너무 가까워! | Слишком близко! | Çok yakın!
Toward the light! | 光のほうへ！ | 빛을 향해! | К свету! | Işığa doğru!
Tower Shield | 大盾 | 대형 방패 | Ростовой щит | Kule Kalkanı
Troll's Hide | トロルの皮 | 트롤 가죽 | Шкура тролля | Trol Postu
Up. You are not done. | 起きろ。まだ終わりじゃない。 | 일어나라. 아직 안 끝났다. | Вставай. Ты ещё нужен. | Kalk. İşin bitmedi.
Vampire's Cloak | 吸血鬼の外套 | 흡혈귀의 망토 | Плащ вампира | Vampir Pelerini
Wake, old friends. | 目覚めよ、古き友。 | 깨어나라, 오랜 벗들아. | Проснитесь, старые друзья. | Uyanın, eski dostlar.
When a boss comes, Auto Click is {1}% faster for {2} seconds. | ボスが来ると、自動射撃が{2}秒間{1}%速い。 | 보스가 오면 자동 사격이 {2}초간 {1}% 빨라진다. | С приходом босса автострельба {2} сек. на {1}% быстрее. | Boss gelince otomatik ateş {2} sn %{1} hızlanır.
Where did I go? | 私はどこへ消えた？ | 내가 어디로 갔을까? | Куда же я делся? | Nereye gittim?
Which one is real? | 本物はどれ？ | 어느 쪽이 진짜일까? | А где оригинал? | Hangisi gerçek?
While the wall is below {1}%, the gun strikes {2}% harder. | 城壁が{1}%未満の間、銃が{2}%強い。 | 성벽이 {1}% 미만이면 총이 {2}% 강해진다. | Пока стена ниже {1}%, ружьё бьёт на {2}% сильнее. | Sur %{1} altındayken silah %{2} daha sert vurur.
White Volley | 白の斉射 | 하얀 일제사격 | Белый залп | Ak Yaylım
You never saw me. | 私を見なかったことに。 | 넌 날 못 본 거다. | Вы меня не видели. | Beni hiç görmedin.
You. The tired one. | お前だ。疲れたやつ。 | 너. 지친 녀석. | Ты. Усталый. | Sen. Yorgun olan.
{1}% more damage to stunned or frightened enemies. | 気絶・恐怖状態の敵へのダメージ{1}%増。 | 기절하거나 겁먹은 적에게 피해 {1}% 증가. | На {1}% больше урона оглушённым и напуганным. | Sersemlemiş ya da korkmuş düşmana %{1} fazla hasar.
{1}% of the damage that your gun deals mends the wall. | 銃の与えたダメージの{1}%が城壁を直す。 | 총으로 준 피해의 {1}%만큼 성벽을 고친다. | {1}% урона вашего ружья чинит стену. | Silahının verdiği hasarın %{1} kadarı suru onarır.
{2}% more damage to those above {1}% health. | 体力{1}%超の敵へのダメージ{2}%増。 | 체력 {1}% 초과인 적에게 피해 {2}% 증가. | На {2}% больше урона тем, у кого больше {1}% здоровья. | Canı %{1} üstünde olanlara %{2} fazla hasar.
{2}% more damage to those below {1}% health. | 体力{1}%未満の敵へのダメージ{2}%増。 | 체력 {1}% 미만인 적에게 피해 {2}% 증가. | На {2}% больше урона тем, у кого меньше {1}% здоровья. | Canı %{1} altında olanlara %{2} fazla hasar.
Shard of {1} | {1}のかけら | {1}의 조각 | Осколок: {1} | {1} parçası
A guard in ten seconds, a snack now. | 今はおやつ、10秒後には番人。 | 지금은 간식, 십 초 뒤엔 파수꾼. | Через десять секунд — страж, сейчас — закуска. | 10 sn'de muhafız, şimdi kolay lokma.
A small problem that grows. Now is the time. | 育つ小さな悩み。今が好機。 | 자라나는 작은 골칫거리. 지금이 기회다. | Мелкая беда растёт. Самое время. | Büyüyen küçük dert. Şimdi tam zamanı.
Nobody burns in a parasol's shade, until it catches fire. | 日傘の陰では誰も燃えない。傘が燃えるまでは。 | 양산 그늘에서는 아무도 타지 않는다. 양산이 타기 전까지는. | В тени зонтика никто не горит, пока не загорится сам зонтик. | Şemsiyenin gölgesinde kimse yanmaz, şemsiye yanana dek.
His ice weakens shots and magic. Send those with blades. | 氷が弾も魔法も弱める。剣士を送れ。 | 얼음이 총알과 마법을 약하게 한다. 검사를 보내라. | Его лёд ослабляет пули и чары. Шлите тех, кто с клинком. | Buzu mermiyi ve büyüyü zayıflatır. Kılıçlıları gönder.
A snapper in a few moments. | もうすぐかみつき草になる。 | 곧 덥석풀이 된다. | Скоро станет кусакой. | Kapan Çiçeği olacak.
A sprite lives inside, and it is faster. | 中に精がいて、もっと速い。 | 안에 정령이 있고, 더 빠르다. | Внутри живёт дух, и он быстрее. | İçinde bir cin yaşar, o daha hızlı.
A wall against arrows. Send those with blades. | 矢を防ぐ壁。剣士を送れ。 | 화살을 막는 벽. 검사를 보내라. | Стена против стрел. Шлите тех, кто с клинком. | Oklara duvar. Kılıçlıları gönder.
Acid slows and softens you. Kill it first. | 酸で味方が鈍り、脆くなる。先に倒せ。 | 산성액에 맞으면 느려지고 더 다친다. 먼저 잡아라. | Кислота замедляет, удары больнее. Начните с него. | Asit yavaşlatır, aldığın hasar artar. Önce onu.
Bark blunts blades and shots. Use magic. | 樹皮は刃も弾も弱める。魔法を使え。 | 나무껍질에 칼과 총알이 무뎌진다. 마법을 써라. | Кора гасит удары и выстрелы. Бейте магией. | Kabuğa kılıç ve mermi az işler. Büyü kullan.
Blades and arrows often do nothing. Shards remain. | 刃も矢もしばしば無効。かけらが残る。 | 칼과 화살이 잘 안 통한다. 조각이 남는다. | Клинки и стрелы часто бессильны. Остаются осколки. | Kılıç ve ok çoğu kez işlemez. Geriye parça kalır.
Burns a whole line. Wreck it soon. | 一直線を焼く。早く壊せ。 | 한 줄을 태운다. 빨리 부숴라. | Жжёт целую линию. Сломайте поскорее. | Koca bir hattı yakar. Çabuk parçala.
Calls the dead out of the ground. Go for him first. | 地中から死者を呼ぶ。先に倒せ。 | 땅에서 망자를 부른다. 먼저 노려라. | Зовёт мертвецов из земли. Начните с него. | Topraktan ölü çağırır. Önce ona saldır.
Shoot it: the fifth shot breaks its shield. | 撃て。5発目でシールドが壊れる。 | 쏴라. 다섯 번째에 보호막이 깨진다. | Стреляйте: пятый выстрел ломает щит. | Ateş et: beşinci atış kalkanını kırar.
Dodges blades, until he strikes with all his might. | 刃が当たるのは敵の大技中だけ。 | 온 힘으로 칠 때까지 칼을 피한다. | Уходит от клинков, пока не ударит во всю силу. | Tüm gücüyle vurana dek kılıçtan kaçar.
Heals with each kill. Don't let it bite the weak. | 倒すたびに血を吸って癒える。弱い者を守れ。 | 처치할 때마다 피를 마셔 회복한다. 약한 자를 지켜라. | Лечится с каждым убийством. Берегите слабых. | Her öldürüşte iyileşir. Zayıfları koru.
Drives the hounds mad. Silence the drum. | 猟犬を狂わせる。太鼓を黙らせろ。 | 사냥개를 미치게 한다. 북을 멈춰라. | Бесит псов. Заглушите барабан. | Tazıları çıldırtır. Davulu sustur.
Each hit makes it wilder. End it quickly. | 打つほど荒れる。早く片づけろ。 | 맞을수록 사나워진다. 빨리 끝내라. | Каждый удар злит сильнее. Добейте быстро. | Her vuruş onu öfkelendirir. Çabuk bitir.
Every hit counts the same. Many small ones are best. | どの一撃も効果は同じ。手数で攻めろ。 | 어떤 공격이든 피해가 같다. 작게 여러 번 쳐라. | Все удары равны. Лучше много мелких. | Her vuruş eşit sayılır. Sık ve hafif vur.
Faster each second. Stop him early; the wolf stays. | 刻々と速くなる。早く止めろ。狼は残る。 | 매초 빨라진다. 일찍 막아라. 늑대는 남는다. | Всё быстрее с каждой секундой. Остановите пораньше; волк останется. | Her saniye hızlanır. Erken durdur; kurt kalır.
Lands critical hits on whoever has spores on him. | 胞子のついた者に会心を出す。 | 포자가 묻은 상대에게 치명타를 넣는다. | Находит слабое место у тех, на ком споры. | Mantar sporu bulaşana kritik vurur.
Flies over everybody, and nothing moves it. | 皆の上を飛び、何にも動じない。 | 모두의 위를 날고 아무것도 밀지 못한다. | Летит над всеми, и ничто её не сдвинет. | Herkesin üstünden uçar, hiçbir şey itemez.
Gives lasting strength to all around him. | 周囲の仲間に消えない力を与える。 | 주위 모두에게 오래가는 힘을 준다. | Надолго усиливает всех вокруг. | Çevresindekilere kalıcı güç verir.
Grows into a brute if it stays. | 放っておくと大男になる。 | 내버려 두면 거한으로 자란다. | Вырастет в громилу, если оставить. | Kalırsa azmana dönüşür.
Grows into a treant if you let it. | 放っておくと樹人になる。 | 내버려 두면 나무정령으로 자란다. | Вырастет в лесовика, если позволить. | Bırakırsan ağaçadam olur.
Hard to hit from afar. Send blades. | 遠くからは当たりにくい。近寄れ。 | 멀리서는 맞히기 어렵다. 다가가라. | Издали не попасть. Подойдите. | Uzaktan vurmak zor. Yanına git.
Her bolts slow you. Wind makes her stronger. | 矢で味方が鈍る。風の攻撃で強くなる。 | 화살에 맞으면 느려진다. 바람 속성에 맞으면 강해진다. | Её стрелы замедляют. Ветер делает её сильнее. | Vurduğu yavaşlar. Rüzgârla güçlenir.
Hides until it strikes. A shot of your gun finds it. | 打つまで隠れる。銃の一発で見つかる。 | 덮칠 때까지 숨는다. 총 한 발이면 드러난다. | Прячется до удара. Выстрел ружья его найдёт. | Vurana dek saklanır. Silahının atışı onu bulur.
His music makes his neighbour strong. Stop the band. | 音楽が隣を強くする。楽隊を止めろ。 | 음악이 곁의 동료를 강하게 한다. 악대를 멈춰라. | Музыка усиливает соседа. Остановите оркестр. | Müziği komşusunu güçlendirir. Bandoyu durdur.
Hurts those most who are already cursed. | 呪われた者ほど痛めつける。 | 이미 저주받은 자를 가장 아프게 한다. | Больнее всего бьёт уже проклятых. | En çok zaten lanetlileri yaralar.
It bursts at the first touch. Shoot it from afar. | 触れれば弾ける。遠くから撃て。 | 닿으면 터진다. 멀리서 쏴라. | Лопнет от касания. Стреляйте издали. | İlk dokunuşta patlar. Uzaktan vur.
Its bite bleeds, and the stump stays in the way. | 噛まれると出血し、切り株が道をふさぐ。 | 물리면 피가 나고 그루터기가 길을 막는다. | Укус кровоточит, а пень остаётся на пути. | Isırığı kanatır, kütüğü yolda kalır.
Its bristles hurt whoever strikes up close. Shoot it. | 近くで打つと剛毛が刺さる。撃て。 | 가까이서 치면 털에 찔린다. 쏴라. | Щетина ранит бьющих вблизи. Стреляйте. | Kılları yakından vurana batar. Uzaktan vur.
Its dust makes every later blow hurt more. | 粉をかぶると次のダメージが増える。 | 그 가루는 다음 공격을 더 아프게 한다. | От её пыли каждый новый удар больнее. | Tozu sonraki darbeleri ağırlaştırır.
Its first three blows are always critical hits. | 最初の3発は必ず会心になる。 | 처음 세 번의 공격은 반드시 치명타다. | Первые три удара — всегда криты. | İlk üç darbesi hep kritiktir.
Its ink washes all blessings off. | 墨が加護をすべて洗い流す。 | 먹물이 모든 축복을 씻어 낸다. | Его чернила смывают все усиления. | Mürekkebi tüm kutsamaları siler.
Its shell is thickest behind. Meet it from the front. | 甲羅は後ろが厚い。正面から当たれ。 | 껍데기는 뒤가 두껍다. 앞에서 맞서라. | Панцирь толще сзади. Встречайте спереди. | Sırt kabuğu çok sert. Önden karşıla.
Its spores add up, and make every blow hurt more. | 胞子は重なり、受けるダメージを増やす。 | 포자가 쌓여 모든 공격이 더 아프다. | Споры копятся, и каждый удар больнее. | Sporları birikir, her darbe daha çok acıtır.
Its touch makes you slow. Keep your distance. | 触れると遅くなる。離れて戦え。 | 닿으면 느려진다. 거리를 두어라. | Его касание замедляет. Держитесь дальше. | Dokunuşu yavaşlatır. Uzak dur.
Its young come out as it falls. Keep a blast for them. | 倒れると子が出る。爆発は取っておけ。 | 쓰러지면 새끼가 나온다. 폭발 공격을 아껴 두어라. | Падая, выпустит детёнышей. Берегите для них взрыв. | Ölünce yavruları çıkar. Onlara patlama sakla.
Lava splashes. Shoot first. | 溶岩が飛び散る。先に撃て。 | 용암이 튄다. 먼저 쏴라. | Лава брызжет. Бейте первыми. | Lav sıçrar. Önce sen vur.
Leaves a droplet behind. Don't turn away too soon. | しずくが残る。すぐに目を離すな。 | 물방울을 남긴다. 너무 일찍 돌아서지 마라. | Оставляет каплю. Не отворачивайтесь рано. | Geride damla bırakır. Hemen uzaklaşma.
Marks its prey: each arrow hurts more than the last. | 獲物に印をつけ、矢は次第に重くなる。 | 먹이에 표식을 남겨 화살마다 더 아프다. | Метит добычу: каждая стрела больнее прежней. | Avını işaretler: her ok öncekinden çok acıtır.
Nothing pushes it, and earth makes it stronger. | 何にも押されず、地属性の攻撃で強くなる。 | 무엇에도 밀리지 않고 대지 속성에 맞으면 강해진다. | Его не сдвинуть, а земля делает его сильнее. | Hiçbir şey itemez, toprak onu güçlendirir.
One heavy blow hits a whole group. Shoot it early. | 重い一撃で周りごと打つ。早く撃て。 | 모여 있으면 한꺼번에 묵직하게 맞는다. 일찍 쏴라. | Тяжкий удар по всем, кто рядом. Стреляйте сразу. | Toplu duranlara tek ağır darbe. Erken vur.
One knock, and the wall is gone. Never let it arrive! | 一突きで城壁が消える。近づけるな！ | 한 방이면 성벽이 무너진다. 절대 못 오게 해라! | Один удар — и стены нет. Не дайте дойти! | Tek vuruş, sur yok. Sakın ulaşmasın!
Pipes others out of the woods. First him, then them. | 笛で森の仲間を呼ぶ。まず笛吹きを倒せ。 | 피리로 숲의 무리를 부른다. 먼저 그를, 그다음 그들을. | Зовёт флейтой других из леса. Сначала его, потом их. | Kavalıyla ormandan başkalarını çağırır. Önce o, sonra onlar.
Rolls at the wall and shoves all aside. | 城壁へ転がり、皆をはじく。 | 성벽으로 굴러가며 모두를 밀친다. | Катится к стене и толкает всех прочь. | Sura yuvarlanır, herkesi kenara iter.
Runs straight for the wall. Stop it on the way. | 城壁へ一直線。途中で止めろ。 | 성벽으로 곧장 달린다. 도중에 막아라. | Бежит прямо к стене. Остановите по пути. | Doğruca sura koşar. Yolda durdur.
Shots cost it its shield, and then it reels. | 撃たれるとシールドを失い、よろめく。 | 총에 맞으면 보호막을 잃고 비틀거린다. | Выстрелы собьют щит, и он зашатается. | Atışlar kalkanını alır, sonra sendeler.
Skills hurt it less. Use plain blows. | スキルは効きにくい。普通に打て。 | 스킬은 덜 통한다. 일반 공격으로 쳐라. | Умения ранят его слабее. Обычный удар лучше. | Beceriler daha az işler. Normal vur.
Slow behind his shield, quick without it. | 盾の後ろでは遅く、盾がなければ速い。 | 방패 뒤에선 느리고, 없으면 빠르다. | За щитом медленный, без щита быстрый. | Kalkanla yavaş, kalkansız hızlı.
Small, fast and full of powder. | 小さくて速く、火薬でいっぱい。 | 작고 빠르고 화약으로 가득하다. | Мал, быстр и полон пороха. | Küçük, hızlı ve barut dolu.
Something hatches soon. Break it first. | もうすぐ何か孵る。その前に割れ。 | 곧 무언가 깨어난다. 그 전에 부숴라. | Скоро кто-то вылупится. Разбейте раньше. | Yakında bir şey çıkacak. Önce kır.
Something with wings is about to come out. | 羽のある何かが出てくる。 | 날개 달린 무언가가 곧 나온다. | Вот-вот выйдет кто-то с крыльями. | Kanatlı bir şey çıkmak üzere.
Struck, it may burst into flames. | 打たれると燃え上がることがある。 | 맞으면 불타오를 수 있다. | От удара может вспыхнуть. | Vurulunca alev alabilir.
Takes all curses off its friends. | 仲間の呪いをすべて解く。 | 동료의 저주를 모두 푼다. | Снимает все проклятия с друзей. | Canavarlardaki lanetleri siler.
Is slow to aim. Get to it first. | 狙いに時間がかかる。先に近づけ。 | 조준이 오래 걸린다. 먼저 다가가라. | Долго целится. Успейте первыми. | Yavaş nişan alır. Önce sen yetiş.
The first three skills do nothing to it. | 最初の3つのスキルは効かない。 | 처음 세 번의 스킬은 통하지 않는다. | Первые три умения ему нипочём. | İlk üç beceri ona işlemez.
The skull rolls on alone. | 頭蓋だけが転がり続ける。 | 해골 머리만 계속 굴러간다. | Череп катится дальше сам. | Kafatası tek başına yuvarlanır.
There is somebody under the coat. | 外套の下に誰かいる。 | 외투 밑에 누군가 있다. | Под плащом кто-то есть. | Paltonun altında biri var.
Faster while three monsters live. Thin them out. | 敵が3体いると速い。数を減らせ。 | 적이 셋이면 더 빠르다. 수를 줄여라. | При трёх врагах быстрее. Проредите их. | Üç düşman varken hızlanır. Sayıyı azalt.
Turns into a wight, or slows all around as it falls. | 亡者に変わるか、倒れ際に周囲を鈍らせる。 | 망령이 되거나 쓰러지며 주위를 느리게 한다. | Станет умертвием или, падая, замедлит всех вокруг. | Hortlağa döner ya da düşerken çevreyi yavaşlatır.
Two axes in turn, and a whirl when struck. | 2本の斧を交互に振り、打てば回る。 | 쌍도끼를 번갈아, 맞으면 빙글 돈다. | Два топора по очереди, а от удара — вихрь. | Sırayla iki balta, vurulunca dönen darbe.
Two halves come out of it, nearer to you. | 中から半身が2つ、あなたの近くへ出る。 | 안에서 반쪽 둘이 당신 쪽으로 나온다. | Из него выйдут две половинки, ближе к вам. | İçinden sana daha yakın iki yarım çıkar.
Each half wants to be a whole. Be quick. | 半分はみな元の姿に戻りたがる。急ごう。 | 반쪽은 저마다 온전해지고 싶어 한다. 서둘러라. | Каждая половинка хочет стать целой. Поспешите. | Her yarım bütün olmak ister. Çabuk ol.
A walking bomb. Shoot it from afar. | 歩く爆弾。遠くから撃て。 | 걸어 다니는 폭탄. 멀리서 쏴라. | Ходячая бомба. Стреляйте издали. | Yürüyen bomba. Uzaktan vur.
Whoever falls to it rises on its side. | 倒された味方は敵になる。 | 그에게 쓰러지면 그 편으로 일어난다. | Павший от него встанет на его стороне. | Onun devirdiği, onun safında kalkar.
Whoever hits it takes more damage. | 攻撃した側が脆くなる。 | 때리면 자기도 더 아프게 맞는다. | Ударившие его уязвимее. | Ona vuran daha çok hasar görür.
Pack Mother | 群れの母 | 무리의 어머니 | Мать стаи | Sürünün Annesi
Which of you struck my son? | 息子をぶったのは誰だい？ | 내 아들을 때린 게 누구냐? | Кто из вас ударил моего сына? | Oğluma hanginiz vurdu?
Did you miss me? | 寂しかったか？ | 보고 싶었나? | Скучал по мне? | Beni özledin mi?
]]
