-- Texts of the screens in every language: CH and CT are Chinese in simplified and traditional letters.

local function t(EN, CH, CT, JA, KO, RU, TR)
  return { EN = EN, CH = CH, CT = CT, JA = JA, KO = KO, RU = RU, TR = TR }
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
  PanelNamesNew = { BattleReport = { strValue = "BattleReportPanel" } },
  ParamConfig = { AndroidStoreUrl = { strValue = "" } },
  HeroRankConfig = { { bigRankLevel = 1 } },

  -- What players may not write
  KeywordsFilterConfig = { { keyword = "damn" }, { keyword = "shit" }, { keyword = "fuck" } },
  SymbolsConfig = { { symbol = "<" }, { symbol = ">" }, { symbol = "|" } },
}
