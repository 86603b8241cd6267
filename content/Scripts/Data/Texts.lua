-- Texts of the screens in every language: CH and CT are Chinese in simplified and traditional letters.

local function t(EN, CH, CT, JA, KO, RU, TR)
  return { EN = EN, CH = CH, CT = CT, JA = JA, KO = KO, RU = RU, TR = TR }
end

-- Frames have nine colours; whoever rises further keeps the last one.
local ranks = {}
for rank = 1, 30 do
  ranks[rank] = { bigRankLevel = math.min(rank, 9) }
end

return {
  TextConfig = {
    -- Words that the system asks for by number
    [644] = t("Notice", "提示", "提示", "お知らせ", "알림", "Сообщение", "Bildirim"),
    [645] = t("The server refused the result.", "服务器拒绝了战斗结果。", "伺服器拒絕了戰鬥結果。", "サーバーが結果を受け付けませんでした。", "서버가 결과를 거부했습니다.", "Сервер отклонил результат.", "Sunucu sonucu reddetti."),
    [721] = t("OK", "确定", "確定", "OK", "확인", "ОК", "Tamam"),
    [722] = t("Cancel", "取消", "取消", "キャンセル", "취소", "Отмена", "İptal"),
    [1794] = t("First win", "首胜", "首勝", "初勝利", "첫 승리", "Первая победа", "İlk zafer"),
    [1795] = t("Bonus", "额外", "額外", "ボーナス", "보너스", "Бонус", "Bonus"),
    prefab_value_1743 = t("The server doesn't answer.", "服务器没有响应。", "伺服器沒有回應。", "サーバーが応答しません。", "서버가 응답하지 않습니다.", "Сервер не отвечает.", "Sunucu yanıt vermiyor."),
    prefab_value_1744 = t("The server takes too long.", "服务器响应超时。", "伺服器回應逾時。", "サーバーの応答が遅すぎます。", "서버 응답 시간이 초과되었습니다.", "Сервер отвечает слишком долго.", "Sunucunun yanıtı gecikti."),

    -- Battle: captions
    [14] = t("Attack", "攻击", "攻擊", "攻撃", "공격", "Атака", "Saldırı"),
    [15] = t("Speed", "攻速", "攻速", "速度", "속도", "Скорость", "Hız"),
    [51] = t("Health", "生命", "生命", "体力", "체력", "Здоровье", "Can"),
    [52] = t("Magic", "魔力", "魔力", "魔力", "마력", "Магия", "Büyü"),
    [690] = t("Damage", "伤害", "傷害", "ダメージ", "피해", "Урон", "Hasar"),
    [693] = t("Mana {0} of {1}. {2} come back every second.", "魔力 {0}/{1}，每秒恢复 {2}。", "魔力 {0}/{1}，每秒恢復 {2}。", "マナ {0}/{1}。毎秒 {2} 回復します。", "마나 {0}/{1}. 매초 {2} 회복합니다.", "Мана {0} из {1}. Каждую секунду +{2}.", "Mana {0}/{1}. Saniyede {2} dolar."),
    [695] = t("Next reward", "下一奖励", "下一獎勵", "次の報酬", "다음 보상", "Следующая награда", "Sonraki ödül"),
    [696] = t("Direct ", "直击", "直擊", "直撃 ", "직격 ", "Прямой ", "Doğrudan "),
    [1502] = t("Hunting score", "狩猎积分", "狩獵積分", "狩りの得点", "사냥 점수", "Очки охоты", "Av puanı"),
    [1524] = t("Score", "积分", "積分", "得点", "점수", "Очки", "Puan"),
    [1525] = t("Next reward", "下一奖励", "下一獎勵", "次の報酬", "다음 보상", "Следующая награда", "Sonraki ödül"),

    -- Battle: who decided it. {0} is a name, {1} a number
    [658] = t("{0} broke down the wall.", "{0}攻破了城墙。", "{0}攻破了城牆。", "{0}が城壁を破りました。", "{0}이(가) 성벽을 무너뜨렸습니다.", "Стену разрушил: {0}.", "Suru yıkan: {0}."),
    [659] = t("{0} dealt {1} damage.", "{0}造成了{1}伤害。", "{0}造成了{1}傷害。", "{0}は{1}のダメージを与えました。", "{0}: 피해 {1}", "{0}: нанесено урона {1}.", "{0}: verilen hasar {1}."),
    [660] = t("{0} dealt {1} damage.", "{0}造成了{1}伤害。", "{0}造成了{1}傷害。", "{0}は{1}のダメージを与えました。", "{0}: 피해 {1}", "{0}: нанесено урона {1}.", "{0}: verilen hasar {1}."),
    [661] = t("{0} healed {1}.", "{0}治疗了{1}。", "{0}治療了{1}。", "{0}は{1}回復させました。", "{0}: 치유 {1}", "{0}: исцелено {1}.", "{0}: iyileştirme {1}."),
    [662] = t("{0} withstood {1} damage.", "{0}承受了{1}伤害。", "{0}承受了{1}傷害。", "{0}は{1}のダメージに耐えました。", "{0}: 받은 피해 {1}", "{0}: выдержано урона {1}.", "{0}: göğüslenen hasar {1}."),
    [663] = t("{0} dealt {1} damage.", "{0}造成了{1}伤害。", "{0}造成了{1}傷害。", "{0}は{1}のダメージを与えました。", "{0}: 피해 {1}", "{0}: нанесено урона {1}.", "{0}: verilen hasar {1}."),
    [664] = t("{0} withstood {1} damage.", "{0}承受了{1}伤害。", "{0}承受了{1}傷害。", "{0}は{1}のダメージに耐えました。", "{0}: 받은 피해 {1}", "{0}: выдержано урона {1}.", "{0}: göğüslenen hasar {1}."),
    [665] = t("{0} healed {1}.", "{0}治疗了{1}。", "{0}治療了{1}。", "{0}は{1}回復させました。", "{0}: 치유 {1}", "{0}: исцелено {1}.", "{0}: iyileştirme {1}."),
    [666] = t("The {0} seconds are over.", "{0}秒时间已到。", "{0}秒時間已到。", "{0}秒が過ぎました。", "{0}초가 지났습니다.", "{0} с истекли.", "{0} saniye doldu."),
    BattleEndAtlas_Info2_11 = t("Wall breaker", "破城者", "破城者", "城壁破り", "성벽 파괴자", "Разрушитель стен", "Sur yıkan"),
    BattleEndAtlas_Info1_10 = t("Strongest enemy", "最强敌人", "最強敵人", "最強の敵", "가장 강한 적", "Сильнейший враг", "En güçlü düşman"),
    BattleEndAtlas_Info1_12 = t("Best fighter", "最强战士", "最強戰士", "最強の戦士", "최고의 전사", "Лучший боец", "En iyi savaşçı"),
    BattleEndAtlas_Info1_13 = t("Best healer", "最佳治疗", "最佳治療", "最高の癒し手", "최고의 치유사", "Лучший лекарь", "En iyi şifacı"),
    BattleEndAtlas_Info1_14 = t("Like a rock", "坚如磐石", "堅如磐石", "岩のごとく", "바위처럼", "Как скала", "Kaya gibi"),
    BattleEndAtlas_Info1_15 = t("Strongest enemy", "最强敌人", "最強敵人", "最強の敵", "가장 강한 적", "Сильнейший враг", "En güçlü düşman"),
    BattleEndAtlas_Info1_16 = t("Toughest enemy", "最硬敌人", "最硬敵人", "最も硬い敵", "가장 단단한 적", "Самый стойкий враг", "En dayanıklı düşman"),
    BattleEndAtlas_Info1_17 = t("Enemy healer", "敌方治疗", "敵方治療", "敵の癒し手", "적의 치유사", "Лекарь врага", "Düşman şifacı"),
    BattleEndAtlas_Info1_18 = t("Out of time", "时间耗尽", "時間耗盡", "時間切れ", "시간 초과", "Время вышло", "Süre doldu"),

    -- Battle: stars, records, ranks
    [667] = t("A flawless stage!", "完美通关！", "完美通關！", "完璧な勝利！", "완벽한 승리!", "Безупречно!", "Kusursuz!"),
    [668] = t("Defeat the boss faster for the third star.", "更快击败首领可得三星。", "更快擊敗首領可得三星。", "ボスをもっと早く倒すと星3つ。", "보스를 더 빨리 이기면 별 3개.", "Победите босса быстрее ради третьей звезды.", "Üçüncü yıldız için canavarı daha hızlı yen."),
    [669] = t("Defeat the boss faster for more stars.", "更快击败首领可得更多星。", "更快擊敗首領可得更多星。", "ボスをもっと早く倒すと星が増えます。", "보스를 더 빨리 이기면 별이 늘어납니다.", "Победите босса быстрее ради новых звёзд.", "Daha çok yıldız için canavarı daha hızlı yen."),
    [670] = t("Nobody fell!", "无人倒下！", "無人倒下！", "全員無事！", "모두 무사!", "Все уцелели!", "Kimse düşmedi!"),
    [671] = t("One hero fell.", "一名英雄倒下。", "一名英雄倒下。", "英雄が1人倒れました。", "영웅 1명이 쓰러졌습니다.", "Пал один герой.", "Bir kahraman düştü."),
    [672] = t("More than one hero fell.", "多名英雄倒下。", "多名英雄倒下。", "複数の英雄が倒れました。", "영웅 여럿이 쓰러졌습니다.", "Пало несколько героев.", "Birden çok kahraman düştü."),
    [674] = t("Damage: {0}\nRank: {1}", "伤害：{0}\n排名：{1}", "傷害：{0}\n排名：{1}", "ダメージ: {0}\n順位: {1}", "피해: {0}\n순위: {1}", "Урон: {0}\nМесто: {1}", "Hasar: {0}\nSıra: {1}"),
    [676] = t("Damage: {0}\nRank: {1}", "伤害：{0}\n排名：{1}", "傷害：{0}\n排名：{1}", "ダメージ: {0}\n順位: {1}", "피해: {0}\n순위: {1}", "Урон: {0}\nМесто: {1}", "Hasar: {0}\nSıra: {1}"),
    [678] = t("{0} places up", "上升{0}名", "上升{0}名", "{0}位上昇", "{0}계단 상승", "Выше на {0}", "{0} sıra yukarı"),
    [679] = t("Score: ", "积分：", "積分：", "得点: ", "점수: ", "Очки: ", "Puan: "),
    [680] = t("This battle didn't count.", "本场战斗未计入成绩。", "本場戰鬥未計入成績。", "このバトルは記録されませんでした。", "이 전투는 기록되지 않았습니다.", "Эта битва не засчитана.", "Bu savaş sayılmadı."),
    [682] = t("Rank {0}", "第{0}名", "第{0}名", "{0}位", "{0}위", "Место {0}", "Sıra {0}"),
    [684] = t(" (+{0})", "（+{0}）", "（+{0}）", "（+{0}）", " (+{0})", " (+{0})", " (+{0})"),
    [685] = t("Win more stars to open this chest.", "获得更多星星即可打开。", "獲得更多星星即可打開。", "もっと星を集めると開きます。", "별을 더 모으면 열립니다.", "Соберите больше звёзд, чтобы открыть.", "Açmak için daha çok yıldız kazan."),
    [686] = t("You have opened this chest.", "这个宝箱已经打开。", "這個寶箱已經打開。", "この宝箱は開けました。", "이미 연 상자입니다.", "Этот сундук уже открыт.", "Bu sandık zaten açıldı."),
    [688] = t("Goes on by itself in {0}", "{0}秒后自动继续", "{0}秒後自動繼續", "{0}秒後に自動で進みます", "{0}초 뒤 자동으로 진행", "Продолжение через {0}", "{0} saniye sonra devam"),
    [689] = t("Go on by itself", "自动继续", "自動繼續", "自動で進む", "자동 진행", "Продолжать автоматически", "Kendiliğinden devam et"),
    [778] = t("{0}Won[-]  {1}Under {2} s[-]  {3}At most {4} lost[-]", "{0}胜利[-]  {1}{2}秒内[-]  {3}损失不超过{4}[-]", "{0}勝利[-]  {1}{2}秒內[-]  {3}損失不超過{4}[-]", "{0}勝利[-]  {1}{2}秒以内[-]  {3}損失{4}まで[-]", "{0}승리[-]  {1}{2}초 이내[-]  {3}손실 {4}명 이하[-]", "{0}Победа[-]  {1}До {2} с[-]  {3}Потери до {4}[-]", "{0}Zafer[-]  {1}{2} sn altı[-]  {3}En çok {4} kayıp[-]"),
    [779] = t("Score +{0}\n{1} > {2}", "积分 +{0}\n{1} > {2}", "積分 +{0}\n{1} > {2}", "得点 +{0}\n{1} > {2}", "점수 +{0}\n{1} > {2}", "Очки +{0}\n{1} > {2}", "Puan +{0}\n{1} > {2}"),
    [780] = t("\nRank +{0}: {2} > {1}", "\n排名 +{0}：{2} > {1}", "\n排名 +{0}：{2} > {1}", "\n順位 +{0}: {2} > {1}", "\n순위 +{0}: {2} > {1}", "\nМесто +{0}: {2} > {1}", "\nSıra +{0}: {2} > {1}"),
    [1185] = t("Score -{0}\n{1} > {2}", "积分 -{0}\n{1} > {2}", "積分 -{0}\n{1} > {2}", "得点 -{0}\n{1} > {2}", "점수 -{0}\n{1} > {2}", "Очки -{0}\n{1} > {2}", "Puan -{0}\n{1} > {2}"),
    [1533] = t("Sky score +{0}\n{1} > {2}", "天空积分 +{0}\n{1} > {2}", "天空積分 +{0}\n{1} > {2}", "空の得点 +{0}\n{1} > {2}", "하늘 점수 +{0}\n{1} > {2}", "Небесные очки +{0}\n{1} > {2}", "Gök puanı +{0}\n{1} > {2}"),
    [1534] = t("Sky score -{0}\n{1} > {2}", "天空积分 -{0}\n{1} > {2}", "天空積分 -{0}\n{1} > {2}", "空の得点 -{0}\n{1} > {2}", "하늘 점수 -{0}\n{1} > {2}", "Небесные очки -{0}\n{1} > {2}", "Gök puanı -{0}\n{1} > {2}"),
    [1537] = t("\nSeason +{0}", "\n赛季 +{0}", "\n賽季 +{0}", "\nシーズン +{0}", "\n시즌 +{0}", "\nСезон +{0}", "\nSezon +{0}"),
    [2000] = t("Score +{0}: {1} > {2}", "积分 +{0}：{1} > {2}", "積分 +{0}：{1} > {2}", "得点 +{0}: {1} > {2}", "점수 +{0}: {1} > {2}", "Очки +{0}: {1} > {2}", "Puan +{0}: {1} > {2}"),
    [2001] = t("Score -{0}: {1} > {2}", "积分 -{0}：{1} > {2}", "積分 -{0}：{1} > {2}", "得点 -{0}: {1} > {2}", "점수 -{0}: {1} > {2}", "Очки -{0}: {1} > {2}", "Puan -{0}: {1} > {2}"),
    [2002] = t("\nIn all +{0}: {1} > {2}", "\n总积分 +{0}：{1} > {2}", "\n總積分 +{0}：{1} > {2}", "\n合計 +{0}: {1} > {2}", "\n합계 +{0}: {1} > {2}", "\nВсего +{0}: {1} > {2}", "\nToplam +{0}: {1} > {2}"),
    [2003] = t("\nIn all -{0}: {1} > {2}", "\n总积分 -{0}：{1} > {2}", "\n總積分 -{0}：{1} > {2}", "\n合計 -{0}: {1} > {2}", "\n합계 -{0}: {1} > {2}", "\nВсего -{0}: {1} > {2}", "\nToplam -{0}: {1} > {2}"),
    [2004] = t("\nThe monster lost {0}: {1} > {2}", "\n怪兽损失{0}：{1} > {2}", "\n怪獸損失{0}：{1} > {2}", "\n魔物の体力 -{0}: {1} > {2}", "\n괴수 체력 -{0}: {1} > {2}", "\nЧудовище потеряло {0}: {1} > {2}", "\nCanavar {0} kaybetti: {1} > {2}"),
    [2005] = t("\nThe monster won {0}: {1} > {2}", "\n怪兽恢复{0}：{1} > {2}", "\n怪獸恢復{0}：{1} > {2}", "\n魔物の体力 +{0}: {1} > {2}", "\n괴수 체력 +{0}: {1} > {2}", "\nЧудовище восстановило {0}: {1} > {2}", "\nCanavar {0} kazandı: {1} > {2}"),

    -- Battle: words on the screen. Two are asked for by their Chinese form
    ["提示"] = t("Notice", "提示", "提示", "お知らせ", "알림", "Сообщение", "Bildirim"),
    ["您正要立刻结算狩猎积分，您确定要这么做吗？"] = t("End the hunt now and count the score?", "您正要立刻结算狩猎积分，您确定要这么做吗？", "要立刻結算狩獵積分嗎？", "今すぐ狩りを終えて得点を数えますか？", "지금 사냥을 끝내고 점수를 계산할까요?", "Завершить охоту и подсчитать очки?", "Av şimdi bitsin ve puan sayılsın mı?"),
    go = t("Fight!", "开战！", "開戰！", "開戦！", "전투 시작!", "В бой!", "Savaş!"),
    bossComes = t("The boss!", "首领来袭！", "首領來襲！", "ボス出現！", "보스 등장!", "Босс!", "Canavar geliyor!"),
    upgrade = t("Upgrade", "升级", "升級", "強化", "강화", "Усилить", "Geliştir"),
    finish = t("Finish", "结算", "結算", "終了", "끝내기", "Завершить", "Bitir"),
    send = t("Send", "发送", "發送", "送信", "보내기", "Отправить", "Gönder"),
    victory = t("Victory", "胜利", "勝利", "勝利", "승리", "Победа", "Zafer"),
    defeat = t("Defeat", "失败", "失敗", "敗北", "패배", "Поражение", "Yenilgi"),
    newRecord = t("New record", "新纪录", "新紀錄", "新記録", "신기록", "Рекорд", "Yeni rekor"),
    newReward = t("A new reward awaits you.", "获得新的奖励。", "獲得新的獎勵。", "新しい報酬があります。", "새 보상이 있습니다.", "Вас ждёт новая награда.", "Yeni bir ödül seni bekliyor."),
    noRewards = t("No rewards this time", "这次没有奖励", "這次沒有獎勵", "今回は報酬がありません", "이번엔 보상이 없습니다", "На этот раз без наград", "Bu kez ödül yok"),
    growStronger = t("Grow stronger", "变得更强", "變得更強", "もっと強くなろう", "더 강해지기", "Станьте сильнее", "Güçlen"),
    heroes = t("Heroes", "英雄", "英雄", "英雄", "영웅", "Герои", "Kahramanlar"),
    equipment = t("Equipment", "装备", "裝備", "装備", "장비", "Снаряжение", "Donanım"),
    cards = t("Cards", "卡牌", "卡牌", "カード", "카드", "Карты", "Kartlar"),
    report = t("Report", "战报", "戰報", "戦況", "보고", "Отчёт", "Rapor"),
    again = t("Again", "重来", "重來", "もう一度", "다시", "Ещё раз", "Tekrar"),
    goOn = t("Go on", "继续", "繼續", "進む", "계속", "Дальше", "Devam"),
    tapToGoOn = t("Tap to go on", "点击继续", "點擊繼續", "タップで進む", "탭하여 계속", "Нажмите, чтобы продолжить", "Devam için dokun"),
    resultComes = t("The result is on its way. Leave all the same?", "结果即将揭晓。仍要离开吗？", "結果即將揭曉。仍要離開嗎？", "まもなく結果が出ます。それでもやめますか？", "곧 결과가 나옵니다. 그래도 나갈까요?", "Итог вот-вот появится. Всё равно выйти?", "Sonuç birazdan gelecek. Yine de çıkılsın mı?"),
    giveUp = t("Leave now? The battle counts as lost.", "现在离开？战斗将判负。", "現在離開？戰鬥將判負。", "今やめますか？敗北になります。", "지금 나갈까요? 패배로 처리됩니다.", "Выйти? Битва будет проиграна.", "Şimdi çıkılsın mı? Savaş kaybedilmiş sayılır."),
    battleHelp = t("Tap the field to shoot. Drag a card onto the field to use it there, or tap it to hit the nearest enemy.", "点击战场射击。把卡牌拖到战场即可使用，轻点则攻击最近的敌人。", "點擊戰場射擊。把卡牌拖到戰場即可使用，輕點則攻擊最近的敵人。", "戦場をタップして撃ちます。カードは戦場へ動かすか、タップして最も近い敵に使います。", "전장을 탭해 쏘세요. 카드는 전장으로 끌거나 탭해 가장 가까운 적에게 씁니다.", "Касайтесь поля, чтобы стрелять. Перетащите карту на поле или коснитесь её, чтобы ударить ближайшего врага.", "Ateş etmek için alana dokun. Kartı alana sürükle ya da en yakın düşman için karta dokun."),

    -- Title
    motto = t("Hold the wall!", "守住城墙！", "守住城牆！", "城壁を守れ！", "성벽을 지켜라!", "Держите стену!", "Suru koru!"),
    yourName = t("Your name", "你的名字", "你的名字", "あなたの名前", "이름", "Ваше имя", "Adın"),
    start = t("Start", "开始", "開始", "はじめる", "시작", "Начать", "Başla"),

    -- Connection
    connection = t("Connection", "连接", "連線", "接続", "연결", "Соединение", "Bağlantı"),
    noServer = t("The game server can't be reached.", "无法连接游戏服务器。", "無法連上遊戲伺服器。", "ゲームサーバーに接続できません。", "게임 서버에 연결할 수 없습니다.", "Игровой сервер недоступен.", "Oyun sunucusuna ulaşılamıyor."),
    connectionLost = t("The connection was lost. Your progress is safe.", "连接已断开，进度已保存。", "連線中斷，進度已儲存。", "接続が切れました。進行状況は保存されています。", "연결이 끊어졌습니다. 진행 상황은 안전합니다.", "Соединение потеряно. Прогресс сохранён.", "Bağlantı koptu. İlerlemen güvende."),
    nameRefused = t("This name can't be used.", "此名字无法使用。", "此名字無法使用。", "この名前は使えません。", "사용할 수 없는 이름입니다.", "Это имя нельзя использовать.", "Bu ad kullanılamaz."),
    tryAgain = t("Try again", "重试", "重試", "もう一度", "다시 시도", "Повторить", "Yeniden dene"),
    cancel = t("Cancel", "取消", "取消", "キャンセル", "취소", "Отмена", "İptal"),

    -- Main screen and settings
    battles = t("Battles", "战斗", "戰鬥", "バトル", "전투", "Битвы", "Savaşlar"),
    town = t("Town", "城镇", "城鎮", "町", "마을", "Город", "Kasaba"),
    settings = t("Settings", "设置", "設定", "設定", "설정", "Настройки", "Ayarlar"),
    language = t("Language", "语言", "語言", "言語", "언어", "Язык", "Dil"),
    music = t("Music", "音乐", "音樂", "音楽", "음악", "Музыка", "Müzik"),
    effects = t("Sounds", "音效", "音效", "効果音", "효과음", "Звуки", "Sesler"),
    restart = t("Start again", "重新启动", "重新啟動", "再起動", "다시 시작", "Перезапуск", "Yeniden başlat"),
    leave = t("Leave", "离开", "離開", "やめる", "나가기", "Выйти", "Çık"),
    leaveBattle = t("Leave this battle?", "要离开这场战斗吗？", "要離開這場戰鬥嗎？", "このバトルをやめますか？", "이 전투를 그만둘까요?", "Покинуть битву?", "Savaştan çıkılsın mı?"),

    -- Battle modes
    mode1 = t("Campaign", "远征", "遠征", "遠征", "원정", "Поход", "Sefer"),
    mode2 = t("Challenge", "挑战", "挑戰", "挑戦", "도전", "Испытание", "Meydan okuma"),
    mode3 = t("Arena", "竞技场", "競技場", "闘技場", "투기장", "Арена", "Arena"),
    mode4 = t("Adventure", "冒险", "冒險", "冒険", "모험", "Приключение", "Macera"),
    mode5 = t("Abyss", "深渊", "深淵", "深淵", "심연", "Бездна", "Uçurum"),
    mode6 = t("Damage trial", "伤害试炼", "傷害試煉", "ダメージ試練", "피해 시험", "Проба силы", "Hasar sınavı"),
    mode7 = t("Hunt", "狩猎", "狩獵", "狩り", "사냥", "Охота", "Av"),
    mode8 = t("Peak challenge", "巅峰挑战", "巔峰挑戰", "頂の挑戦", "정상 도전", "Вершина", "Zirve sınavı"),
    mode9 = t("Peak arena", "巅峰竞技", "巔峰競技", "頂の闘技場", "정상 투기장", "Арена вершины", "Zirve arenası"),
    mode10 = t("Guild hunt", "公会狩猎", "公會狩獵", "ギルドの狩り", "길드 사냥", "Охота гильдии", "Lonca avı"),
    mode11 = t("Sky isles", "天空之岛", "天空之島", "空の島", "하늘섬", "Небесные острова", "Gök adaları"),
    mode12 = t("Sky duel", "天空对决", "天空對決", "空の決闘", "하늘 결투", "Небесная дуэль", "Gök düellosu"),
    mode13 = t("World boss", "世界首领", "世界首領", "ワールドボス", "월드 보스", "Мировой босс", "Dünya canavarı"),
    mode14 = t("World arena", "世界竞技", "世界競技", "世界闘技場", "월드 투기장", "Мировая арена", "Dünya arenası"),
    mode15 = t("Wall feast", "守城节", "守城節", "城壁祭", "성벽 축제", "Праздник стены", "Sur şenliği"),
    mode16 = t("Guild monster", "公会怪兽", "公會怪獸", "ギルドの魔物", "길드 괴수", "Чудовище гильдии", "Lonca canavarı"),
    mode17 = t("Tower of gods", "诸神之塔", "諸神之塔", "神々の塔", "신들의 탑", "Башня богов", "Tanrılar kulesi"),
    mode18 = t("Rivals", "冒险对手", "冒險對手", "好敵手", "라이벌", "Соперники", "Rakipler"),

    tip1 = t("Cards cost mana. It comes back by itself.", "卡牌消耗魔力，魔力会自动恢复。", "卡牌消耗魔力，魔力會自動恢復。", "カードはマナを使います。マナは自然に戻ります。", "카드는 마나를 씁니다. 마나는 저절로 회복됩니다.", "Карты тратят ману. Она восстанавливается сама.", "Kartlar mana harcar. Mana kendiliğinden dolar."),
    tip2 = t("Fairies rest on the wall between their spells.", "仙灵施法之间会在城墙上休息。", "仙靈施法之間會在城牆上休息。", "妖精は呪文の合間に城壁で休みます。", "요정은 주문 사이에 성벽에서 쉽니다.", "Феи отдыхают на стене между заклинаниями.", "Periler büyüler arasında surda dinlenir."),
    tip3 = t("The cannon hits hardest where enemies crowd.", "敌人越密集，大炮越有威力。", "敵人越密集，大砲越有威力。", "大砲は敵が密集する場所で最も効きます。", "대포는 적이 몰린 곳에서 가장 강합니다.", "Пушка сильнее всего бьёт по толпе.", "Top, düşmanın sıkıştığı yerde en güçlüdür."),
    tip4 = t("Heroes of one myth fight better together.", "同一神话的英雄并肩作战更强。", "同一神話的英雄並肩作戰更強。", "同じ神話の英雄は共に戦うと強くなります。", "같은 신화의 영웅은 함께 더 강해집니다.", "Герои одного мифа вместе сильнее.", "Aynı mitin kahramanları birlikte daha güçlüdür."),
  },

  -- Screens whose template bears another name
  SpecialPanelName2Prefab = {},
  PanelNamesNew = { BattleReport = "BattleReportPanel" },
  ParamConfig = { AndroidStoreUrl = { strValue = "" } },
  HeroRankConfig = ranks,

  -- What players may not write
  KeywordsFilterConfig = { { keyword = "damn" }, { keyword = "shit" }, { keyword = "fuck" } },
  SymbolsConfig = { { symbol = "<" }, { symbol = ">" }, { symbol = "|" } },
}
