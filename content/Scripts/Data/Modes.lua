-- All modes, in the order of their numbers. The game reads here what a button, a card and a start need, the server what is paid. The fields of a row:
-- group: its group on the main screen. opens: the campaign stage that has to be won first.
-- team: who fights for the player: "wall" (commander and five heroes), "nine" (heroes), "alone" (commander with cards), "beside" (commander with fairies).
-- steps: the number of opponents, one after the other, each with a treasure. stageAt: the campaign stage of a player who meets his equals at a step.
-- isMatch: a score rises and falls. Modes without steps and isMatch have rules of their own on the server.
-- hasStars: a step that was won can be chosen again for the stars that it lacks.
-- rule: returns the number of the rule at a step. name, aim: in English, Chinese (both), Japanese, Korean, Russian, Turkish.
-- many: the factor for the strength of enemies, of whom there are as many times fewer. haste: the factor for their speed. prey: additional skills of the boss.
-- without: a skill that no enemy has here, for example because nobody can fall into the abyss who is there already.
-- reach: the distance from which bosses strike. breadth: the factor for the radius of enemies. flight: an additional skill of all enemies but the boss.
-- magic: the factor for the power of cards, in modes where a boss is the only target. isReady: the battle begins with full mana and ready cards.
-- field: the number of the rule for what is on the field, as lands of the campaign have one.
-- foes: the shares of life and strength that monsters have here. atHome: the factor for the strength of bosses. bulk: the factor for their life.
-- early: the factor for the strength of opponents when the mode opens; it fades with the next stages.
-- even: by step or team, the percentage of their strength that opponents have, so that a player for whom they are due wins most fights: "Soak even" finds it.
-- chest: returns what the three chests for a land's stars hold: more dust than a single victory gives.
-- clock: the time in BattleConst that ends the battle, if the player fights against it.
-- marks: amounts of damage that bring a prize, once each. asked: the damage that the gun does alone, by campaign stage; a player who does less is paid less.
-- foe: returns who waits at a step (one or more), their level and the map. start: begins the battle, with the step and the prizes of a victory.

local function loader()
  return LoadingManager.Instance
end

local function mapOf(land)
  return GetTableData("StageBigConfig", land, "map")
end

local function worldBoss()
  return GetTableData("WorldBossConfig", math.min(30, math.ceil(Player.DueLevel(Player.steps.worldBoss) * .75)))
end

-- The campaign stage for a mode's last step: that is for players who have won the campaign, the first step for those to whom the mode has just opened.
local LastStage = 200

-- A rule that is the same at every step and on every day.
local function always(rule)
  return function() return rule end
end

local marks = {}
for i = 1, 30 do
  marks[i] = math.floor(1000 * 1.6 ^ (i - 1))
end

local function withSteps(rows)
  for _, row in ipairs(rows) do
    function row.stageAt(step)
      return row.opens + (LastStage - row.opens) * (step - 1) / (row.steps - 1)
    end

    -- The reverse of stageAt: the step for a campaign stage.
    function row.stepAt(stage)
      return math.max(1, 1 + math.floor((row.steps - 1) * (stage - row.opens) / (LastStage - row.opens)))
    end
  end
  return rows
end

return {
  -- The three rival teams in an arena: the factor for the level of the player's best nine, the factor for the prize, and what a victory adds to the score.
  StakesConfig = { { level = .9, pay = 1, score = 25 }, { level = 1, pay = 1.5, score = 40 }, { level = 1.2, pay = 2, score = 60 } },

  -- The price of a level. What battles give is a multiple of it.
  PriceOf = function(level) return 2 + math.floor(level ^ 1.3) end,

  -- The gold that levels cost besides their items, for a player who has reached this stage: 10 for each item. When the first difficulty is won, the town is
  -- finished, and the number slowly rises to 13, so that gold keeps its use. The campaign always pays a little more than that.
  GoldOf = function(items, stage)
    local place = (stage.difficulty - 1) * LastStage + stage.small
    return math.floor(items * math.max(10, math.min(13, place * 10 / LastStage)))
  end,

  -- The share of the gold for a step that was won before.
  PaidAgain = .25,

  ModeConfig = withSteps {
    { mode = "normal", icon = "sword/green/shield", group = 2, team = "wall", atHome = 1.5, foes = { 1.25, .9 },
      name = { "Battles", "战斗", "戰鬥", "バトル", "전투", "Битвы", "Savaşlar" },
      aim = { "Hold the wall until the boss comes, then bring it down.", "守住城墙，等首领现身，将它击倒。", "守住城牆，等首領現身，將它擊倒。", "城壁を守り、現れたボスを倒しましょう。", "보스가 올 때까지 성벽을 지키고, 보스를 쓰러뜨리세요.", "Держите стену, пока не придёт босс, и победите его.", "Boss gelene dek suru koru, sonra onu devir." },
      foe = function()
        local stage, land = GetTableData("StageSmallConfig", Battles.Stage().small), GetTableData("StageBigConfig", Battles.Stage().big)
        return stage.bossID, stage.monsterLevel + land.monsterLevelPlus + GetTableData("StageDifficultyConfig", Battles.Stage().difficulty, "monsterLevelPlus"), land.map
      end,
      start = function() loader():StartNormalBattle(NewStage(Battles.Stage()), nil) end,
      chest = function(difficulty, big, chest)
        local land = 20 * (difficulty - 1) + big
        return { { id = 1, num = 100 * (land + 3) * chest }, { id = 100 + chest, num = math.ceil(4 * (2 * land) ^ 1.3) + 20 * chest - 10 } }
      end,
    },
    { mode = "hard", icon = "skull/red/shield", group = 2, opens = 2, early = 1.38, team = "nine", steps = 30, hasStars = true, foes = { 1.9, .65 },
      even = { 90, 112, 108, 173, 142, 100, 172, 133, 100, 151, 107, 87, 161, 151, 142, 161, 161, 134, 114, 212, 140, 140, 140, 93, 122, 122, 118, 168, 86, 140 },
      name = { "Challenge", "挑战", "挑戰", "挑戦", "도전", "Вызов", "Meydan okuma" },
      aim = { "Your nine heroes against one boss. Whoever is down at the end costs a star, but one star stays.", "9名英雄迎战一名首领，结束时每有一人倒下就少一颗星，至少留一颗。", "9名英雄迎戰一名首領，結束時每有一人倒下就少一顆星，至少留一顆。", "英雄9人でボスに挑みます。最後に倒れている人数だけ星が減ります（1つは必ず残ります）。", "영웅 아홉 대 보스 하나. 끝날 때 쓰러진 수만큼 별이 줄지만 하나는 남습니다.", "Девятка против босса. Кто пал к концу, отнимает звезду, но одна остаётся.", "Dokuz kahraman bossa karşı. Bitişte yerde kalan bir yıldız eksiltir, ama biri hep kalır." },
      rule = always(20341),
      foe = function(step)
        local row = GetTableData("StageChallengeConfig", step)
        return row.bossId, row.monsterLevel, mapOf(row.bigStageId)
      end,
      start = function(step, prizes) loader():StartHardBattle(step, prizes, nil) end,
    },
    { mode = "hero", icon = "helm/gold/shield", group = 3, opens = 3, early = 1.4, even = { 142, 76, 135, 100, 93, 162, 76, 152, 107, 124, 142, 152, 115, 81, 146, 124, 76, 164, 81, 93, 186, 76, 132, 142, 107, 124, 113, 115, 107, 125 }, team = "nine", isMatch = true,
      name = { "Arena", "竞技场", "競技場", "闘技場", "투기장", "Арена", "Arena" },
      aim = { "Nine against nine. Who stands where decides it.", "九对九，站位决定胜负。", "九對九，站位決定勝負。", "9対9です。並び方が勝敗を決めます。", "아홉 대 아홉. 자리가 승부를 가릅니다.", "Девять на девять. Всё решает расстановка.", "Dokuza dokuz. Sonucu kimin nerede durduğu belirler." },
      rule = function() return Battles.RuleOfRivals("hero") end,
      foe = function() return Battles.Rivals("hero"), Battles.RivalLevel(nil, "hero"), "Map_Arena" end,
      start = function() loader():StartHeroBattle(GameData.randomSeed, 1, Battles.Heroes("hero"), nil) end,
    },
    { mode = "adventure", icon = "boot/teal/shield", group = 2, opens = 7, early = 2.3, team = "nine", steps = 30, foes = { 5.5, .5 },
      even = { 74, 54, 66, 49, 83, 77, 91, 112, 108, 155, 124, 121, 102, 164, 143, 133, 143, 143, 143, 133, 176, 143, 176, 164, 116, 116, 124, 176, 153, 188 },
      name = { "Adventure", "冒险", "冒險", "冒険", "모험", "Приключение", "Macera" },
      aim = { "A pack stands between your nine and their ship. Beat it to sail on.", "怪物挡在9名英雄与船之间。击败它们，继续航行。", "怪物擋在9名英雄與船之間。擊敗它們，繼續航行。", "船の前に魔物がいます。倒して船出しましょう。", "괴물 무리가 배를 막고 있습니다. 이기고 항해를 이어 가세요.", "Стая преградила девятке путь к кораблю. Победите и плывите дальше.", "Canavar sürüsü gemiye giden yolu kesti. Yen ve yelken aç." },
      rule = always(20344),
      foe = function(step)
        local row = GetTableData("AdventureConfig", step)
        return row.monsters, row.level, row.map
      end,
      start = function(step, prizes)
        local row = GetTableData("AdventureConfig", step)
        loader():StartAdventureBattle(step, row.level, row.map, Battles.Formation(row.monsters), Battles.Healthy(9), prizes, nil)
      end,
    },
    { mode = "climbTower", icon = "swirl/violet/shield", group = 1, clock = "climbTowerTime", opens = 6, early = 1.1, team = "beside", steps = 30, prey = { 9405 }, without = 9514, foes = { .23, 1.87 },
      even = { 50, 71, 88, 79, 69, 78, 92, 76, 85, 101, 84, 85, 98, 103, 80, 88, 126, 80, 95, 121, 99, 97, 124, 114, 94, 106, 128, 94, 101, 133 },
      name = { "Abyss", "深渊", "深淵", "深淵", "심연", "Бездна", "Uçurum" },
      aim = { "Press and hold beside you to leave the beam, then face the boss!", "按住战场躲开它的光束，再回到它正前方！", "按住戰場躲開它的光束，再回到它正前方！", "戦場の長押しで光線をよけ、正面に戻りましょう！", "전장을 누르고 있으면 움직입니다. 광선을 피한 뒤 정면으로!", "Нажмите и держите, чтобы уйти из-под луча, и снова встаньте напротив!", "Alana basılı tut: bossun ışınından kaç, yine önüne geç!" },
      foe = function(step)
        local row = GetTableData("AbyssConfig", step)
        return row.monsterId, row.monsterLv, "Map_Abyss"
      end,
      start = function(step, prizes) loader():StartClimbTowerBattle(step, prizes, nil) end,
    },
    { mode = "damageLadder", icon = "hammer/red/hex", group = 1, opens = 1, team = "alone", field = 4070, isReady = true, marks = marks, asked = function(stage) return 500 + 250 * stage end,
      name = { "Damage trial", "伤害试炼", "傷害試煉", "ダメージ試練", "화력 시험", "Проба силы", "Hasar denemesi" },
      aim = { "15 seconds. Whoever wears the crown suffers ×4: tap him, and drop your cards at his feet!", "限时15秒。戴王冠的木桩受4倍伤害：点它，把卡牌拖到它脚下！", "限時15秒。戴王冠的木樁受4倍傷害：點它，把卡牌拖到它腳下！", "15秒勝負です。王冠の人形は4倍のダメージを受けます。タップして、足元にカードを！", "15초. 왕관을 쓴 허수아비는 네 배 피해를 입습니다. 탭하고 카드는 발밑에!", "15 секунд. Кто в короне, получает урон ×4: коснитесь его и бросайте карты ему под ноги!", "15 saniye. Tacı takan ×4 hasar alır: ona dokun, kartlarını ayağının dibine bırak!" },
      foe = function() return 9998, 1, "Stage015" end,
      start = function() loader():StartDamageLadderBattle(Player.best.damageLadder or 0, 0, nil) end,
    },
    { mode = "hunt", icon = "paw/green/hex", group = 4, clock = "HuntBattleTime", opens = 4, early = .62, team = "alone", steps = 30, prey = {}, magic = 2.5, foes = { 2, 1.75 }, field = 4050,
      even = { 130, 56, 129, 67, 34, 62, 41, 99, 114, 250, 130, 232, 115, 232, 65, 100, 75, 43, 70, 42, 78, 130, 250, 142, 250, 123, 250, 99, 129, 74 },
      name = { "Hunt", "狩猎", "狩獵", "狩り", "사냥", "Охота", "Av" },
      aim = { "A beast hides: tap where its tracks end, then hit!", "点击足迹尽头：落入陷阱时伤害最高！", "點擊足跡盡頭：落入陷阱時傷害最高！", "足跡の先をタップしましょう！わなにかかった時が一番効きます！", "발자국 끝을 탭! 덫에 걸리면 피해가 커집니다!", "Коснитесь конца следов: в силке зверю больнее всего!", "İzlerin bittiği yere dokun: tuzaktaki av en çok hasar alır!" },
      foe = function(step)
        local row = GetTableData("HuntConfig", step)
        return row.monsterId, row.monsterLv, "Stage002"
      end,
      start = function(step, prizes) loader():StartHuntBattle(step, prizes, nil) end,
    },
    { mode = "peakHard", icon = "up/red/hex", group = 2, opens = 16, early = 1.8, team = "nine", steps = 30, hasStars = true, foes = { 1.45, .42 },
      even = { 84, 118, 78, 135, 127, 135, 126, 155, 146, 204, 110, 136, 178, 144, 118, 144, 237, 127, 157, 166, 135, 157, 127, 166, 140, 111, 119, 167, 236, 166 },
      name = { "Peak challenge", "巅峰挑战", "巔峰挑戰", "頂への挑戦", "정점 도전", "Вершина", "Zirve mücadelesi" },
      aim = { "A harder boss. Stars: win within 60 seconds, lose at most two.", "更强的首领。60秒内获胜、至多损失2人，各得一颗星。", "更強的首領。60秒內獲勝、至多損失2人，各得一顆星。", "強敵です。60秒以内の勝利で星1つ、脱落2人以下でもう1つ。", "더 강한 보스. 60초 안에 이기면 별 하나, 둘까지만 쓰러지면 하나 더.", "Сильный босс. Звёзды: победа за минуту, не больше двух потерь.", "Daha zorlu boss. Yıldızlar: 60 saniyede kazan, en çok iki kayıp." },
      rule = always(20343),
      foe = function(step)
        local row = GetTableData("PeakHardChallengeConfig", step)
        return row.bossId, row.monsterLevel, mapOf(row.bigStageId)
      end,
      start = function(step, prizes)
        local row = GetTableData("PeakHardChallengeConfig", step)
        loader():StartPeakHardBattle(step, prizes, row.costTime, row.deadNum, nil)
      end,
    },
    { mode = "peakHero", icon = "star/gold/hex", group = 3, opens = 12, early = 1.4, even = { 107, 71, 100, 107, 125, 124, 71, 107, 152, 152, 81, 81, 142, 115, 152, 107, 71, 88, 107, 132, 115, 71, 107, 152, 152, 81, 81, 142, 107, 152 }, team = "nine", isMatch = true,
      name = { "Peak arena", "巅峰竞技", "巔峰競技", "頂の闘技場", "정점 투기장", "Арена вершины", "Zirve arenası" },
      aim = { "Nine of one myth against yours: every win lifts your rank.", "对手9人来自同一神话：每胜一场，名次上升。", "對手9人來自同一神話：每勝一場，名次上升。", "同じ世界の9人が相手です。勝つたび順位が上がります。", "한 세계에서 온 아홉과 겨룹니다. 이길 때마다 순위가 오릅니다.", "Пантеон против вашей девятки: каждая победа поднимает выше.", "Tek dünyadan dokuz kişiye karşı: her zafer sıranı yükseltir." },
      rule = function() return Battles.RuleOfRivals("peakHero") end,
      foe = function() return Battles.Rivals("peakHero"), Battles.RivalLevel(nil, "peakHero"), "Map_Peak" end,
      start = function() loader():StartPeakHeroBattle(GameData.randomSeed, 2, Battles.Heroes("peakHero", true), "Map_Peak", nil) end,
    },
    -- The animals come at level 1. What they would gain by this step's level is added to their life.
    { mode = "guildHunt", icon = "arrow/green/hex", group = 4, clock = "GuildHuntTime", opens = 5, team = "alone", steps = 30, foes = { .8, 1 }, field = 4080,
      herdLevel = function() return GetTableData("HuntConfig", GameData.huntID, "monsterLv") end,
      name = { "Guild hunt", "公会狩猎", "公會狩獵", "ギルドの狩り", "길드 사냥", "Охота гильдии", "Lonca avı" },
      goal = function(step) return GetTableData("GuildHuntConfig", step, "score") end,
      aim = { "Tap where beasts will pass: your gun fires there. {1} points win the prize!", "点击野兽将经过的地方，火枪会射向那里。得到{1}分就能获奖！", "點擊野獸將經過的地方，火槍會射向那裡。得到{1}分就能獲獎！", "獣が通る場所をタップすれば、銃がそこを撃ちます。{1}点で報酬がもらえます！", "짐승이 지나갈 곳을 탭하면 총이 그곳을 쏩니다. {1}점이면 보상!", "Коснитесь места на пути зверя: ружьё бьёт туда. {1} очков — и награда ваша!", "Hayvanların geçeceği yere dokun: silahın orayı vurur. {1} puan ödülü kazandırır!" },
      foe = function(step) return { 901, 1012, 1021, 1173, 1191 }, GetTableData("HuntConfig", step, "monsterLv"), "Map_Chase" end,
      start = function(step) loader():StartGuildHuntBattle(step, "Map_Chase", nil) end,
    },
    -- The gun fires only ahead: enemies before it are hit in their visible width, those who have struck fly up there again, and a boss stays there. Nobody
    -- silences the gun (1025): taps wouldn't bring the burst nearer that ends the silence.
    { mode = "skyPVE", icon = "wing/blue/hex", group = 1, opens = 14, team = "beside", steps = 200, haste = 1.8, breadth = 2, flight = 9404, reach = 18, without = 1025, foes = { .38, 1.2 }, field = 4040,
      name = { "Sky isles", "天空之岛", "天空之島", "空の島", "하늘섬", "Небесные острова", "Gök adaları" },
      aim = { "Dodge, and ring the isles' bells: they join you!", "躲开炮火，射响岛上的钟：它们就帮你！", "躲開砲火，射響島上的鐘：它們就幫你！", "砲火をよけて島の鐘を鳴らせば、島が味方になります！", "피하며 섬의 종을 울리면 당신 편이 됩니다!", "Уклоняйтесь и бейте в колокола: острова встанут за вас!", "Kaç ve çanları çal: adalar senden yana!" },
      foe = function(step)
        local row, land = GetTableData("SkyStageSmallConfig", step), GetTableData("SkyStageBigConfig", math.ceil(step / 10))
        return row.bossID, row.monsterLevel + land.monsterLevels[1], land.map
      end,
      start = function(step) loader():StartSkyPVEBattle(NewStage { difficulty = 1, big = math.ceil(step / 10), small = step }, nil) end,
    },
    { mode = "skyPVP", icon = "feather/blue/hex", group = 3, clock = "SkyPVPTime", opens = 20, team = "beside", isMatch = true, field = 4060,
      name = { "Sky duel", "天空对决", "天空對決", "空の決闘", "하늘 결투", "Небесная дуэль", "Gök düellosu" },
      aim = { "Press and hold: you fly there. Dodge the foe's raging gun, face him when it is empty!", "按住战场就会飞过去。对手爆发时躲开，等他打空再飞到他正前方。", "按住戰場就會飛過去。對手爆發時躲開，等他打空再飛到他正前方。", "戦場を長押しすると飛べます。バーストはよけ、相手が撃ち尽くしたら正面へ行きましょう。", "전장을 누르고 있으면 날아갑니다. 버스트는 피하고, 탄이 떨어지면 마주 보세요.", "Нажмите и держите: летите туда. Он стреляет — в сторону, умолк — напротив!", "Basılı tuttuğun yere uçarsın: o ateş ederken yana kaç, mermisi bitince karşısına geç." },
      foe = function() return "commander", Battles.RivalLevel(), "Map_Duel" end,
      start = function() loader():StartSkyPVPBattle(1, "Map_Duel", nil) end,
    },
    { mode = "worldPVE", icon = "eye/violet/round", group = 4, clock = "WorldPVETime", opens = 8, early = .9, team = "wall", magic = 4, prey = { 9406 }, bulk = 20,
      name = { "World boss", "世界首领", "世界首領", "ワールドボス", "월드 보스", "Мировой босс", "Dünya bossu" },
      aim = { "It keeps its wounds. Use a card when it breathes in.", "它的伤口不会愈合。趁它吸气时出牌。", "它的傷口不會癒合。趁它吸氣時出牌。", "ボスの傷は残ります。息を吸う間にカードを使いましょう。", "보스의 상처는 남습니다. 숨을 들이쉴 때 카드를 쓰세요.", "Его раны не заживают. Разыграйте карту, когда он набирает воздух.", "Yaraları iyileşmez. O derin nefes alırken kart kullan." },
      rule = always(20329),
      foe = function()
        local row = worldBoss()
        return row.bossId, row.level, row.map
      end,
      start = function()
        local row = worldBoss()
        loader():StartWorldPVEBattle(row.bossId, row.level, Player.worldBossLeft, 0, row.map, nil)
      end,
    },
    { mode = "worldPVP", icon = "sun/gold/round", group = 3, opens = 25, early = 1.1, even = { 104, 158, 132, 128, 154, 100, 95, 144, 115, 117, 132, 88, 148, 125, 115, 104, 115, 93, 112, 115, 124, 99, 142, 88, 80, 115, 132, 113, 152, 107 }, team = "nine", isMatch = true,
      name = { "World arena", "世界竞技", "世界競技", "世界闘技場", "월드 투기장", "Мировая арена", "Dünya arenası" },
      aim = { "Nine of one element. Bring those who beat it.", "9人同一属性。派出克制他们的英雄。", "9人同一屬性。派出剋制他們的英雄。", "9人とも同じ属性です。有利な属性の英雄を連れて行きましょう。", "아홉 모두 같은 속성. 상성이 좋은 영웅을 데려가세요.", "Девять одной стихии. Возьмите тех, кто её бьёт.", "Rakibin dokuzu tek elementten. Onu yenenleri getir." },
      rule = function() return Battles.RuleOfRivals("worldPVP") end,
      foe = function() return Battles.Rivals("worldPVP"), Battles.RivalLevel(nil, "worldPVP"), "Map_World" end,
      start = function() loader():StartWorldPVPBattle(GameData.randomSeed, 1, Battles.Heroes("worldPVP"), 0, "Map_World", nil) end,
    },
    { mode = "guardWall", icon = "tower/teal/round", group = 1, opens = 10, team = "wall", steps = 30, many = 3, haste = 1.6, foes = { 2.65, 2.3 }, field = 4030,
      even = { 99, 131, 89, 91, 90, 99, 95, 111, 54, 42, 93, 159, 96, 72, 135, 100, 96, 66, 131, 43, 131, 121, 134, 77, 76, 161, 122, 114, 123, 52 },
      name = { "Wall feast", "守城节", "守城節", "城壁祭", "성벽 축제", "Пир у стены", "Sur şenliği" },
      aim = { "Uninvited guests eat before they fight. Shoot a dish when many are at it!", "不速之客先吃后打。敌人围满一盘菜时，射那盘菜！", "不速之客先吃後打。敵人圍滿一盤菜時，射那盤菜！", "招かれざる客は戦う前に食べます。敵が群がった料理を撃ちましょう！", "불청객은 싸우기 전에 먹습니다. 적이 몰린 요리를 쏘세요!", "Незваные гости сначала едят. Стреляйте в блюдо, когда вокруг толпа!", "Davetsiz konuklar önce yer. Başına üşüştükleri yemeği vur!" },
      rule = function() return Rules.OfDay("FeastRules", 0) end,
      foe = function(step)
        local row = GetTableData("FestivalStageConfig", step)
        return row.bossID, row.level, mapOf(row.bigStageId)
      end,
      start = function(step)
        loader():StartGuardWallBattle(NewStage { difficulty = 1, big = 1, small = step }, GetTableData("FestivalStageConfig", step, "type"), 0, nil)
      end,
    },
    { mode = "guild", icon = "horn/red/round", group = 4, clock = "GuildTime", opens = 18, early = 1.1, team = "wall", steps = 30, magic = 4, prey = { 9407 },
      even = { 80, 88, 85, 100, 120, 100, 100, 110, 120, 100, 100, 100, 100, 100, 100, 100, 92, 100, 100, 100, 160, 100, 100, 100, 160, 100, 100, 100, 100, 140 },
      name = { "Guild monster", "公会怪兽", "公會怪獸", "ギルドの魔物", "길드 괴수", "Чудовище гильдии", "Lonca canavarı" },
      aim = { "Bring it down 3×! Burst it with a card when it has swollen.", "击倒它3次！等它鼓足了气，用牌戳破。", "擊倒它3次！等它鼓足了氣，用牌戳破。", "3回倒しましょう！大きくふくらんだら、カードで割ります。", "세 번 쓰러뜨리세요! 크게 부풀면 카드로 터뜨리세요.", "Три победы над боссом! Раздуется — проткните картой.", "Onu 3 kez devir! İyice şişince kartla patlat." },
      rule = function() return Rules.OfDay("WallRules", 4) end,
      foe = function(step)
        local row = GetTableData("GuildMonsterConfig", step)
        return row.bossId, row.level, row.map
      end,
      start = function(step)
        local row = GetTableData("GuildMonsterConfig", step)
        loader():StartGuildBattle(row.bossId, row.level, 0, row.map, nil)
      end,
    },
    { mode = "godTower", icon = "bolt/gold/round", group = 2, opens = 22, early = 1.6, team = "nine", steps = 30, foes = { 1.5, .55 },
      even = { 83, 135, 168, 164, 84, 176, 136, 172, 109, 107, 73, 309, 152, 77, 177, 187, 246, 142, 107, 165, 142, 215, 156, 152, 98, 174, 189, 230, 94, 152 },
      name = { "Tower of gods", "诸神之塔", "諸神之塔", "神々の塔", "신들의 탑", "Башня богов", "Tanrılar kulesi" },
      -- The law of a floor, beside the rule that the player answers with his line-up.
      law = function(floor) return GetTableData("TowerLaws", floor) end,
      aim = { "Floor by floor upwards: a guardian and a rule on each.", "逐层而上，每层一位守卫、一条规则。", "逐層而上，每層一位守衛、一條規則。", "階ごとに番人と掟が待っています。", "한 층씩 위로, 층마다 파수꾼과 규칙이 기다립니다.", "Этаж за этажом: на каждом страж и своё правило.", "Kat kat yukarı: her katta bir bekçi ve bir kural." },
      rule = function(floor) return GetTableData("TowerRules", floor % #GetTableData("TowerRules") + 1) end,
      foe = function(step)
        local row = GetTableData("GodTowerConfig", step)
        return row.bossId, row.level, row.map
      end,
      start = function(step)
        local row = GetTableData("GodTowerConfig", step)
        loader():StartGodTowerBattle(step, row.level, row.map, Battles.Formation { row.bossId }, Battles.Healthy(1), nil)
      end,
    },
    { mode = "adventurePVP", icon = "shield/blue/round", group = 3, opens = 28, early = 0.8, team = "nine", steps = 30,
      even = { 158, 119, 79, 137, 104, 96, 127, 119, 118, 111, 98, 135, 118, 118, 127, 127, 118, 127, 147, 127, 135, 104, 118, 111, 90, 90, 118, 128, 118, 137 },
      name = { "Rivals", "冒险对手", "冒險對手", "好敵手", "라이벌", "Соперники", "Rakipler" },
      aim = { "A champion and his court bar the way until you beat them.", "主将与随从拦住去路，直到被你击败。", "主將與隨從攔住去路，直到被你擊敗。", "王者と従者が道をふさいでいます。倒すまで動きません。", "챔피언과 부하들이 길을 막습니다. 이겨야 비킵니다.", "Чемпион со свитой стоит на пути, пока вы его не победите.", "Şampiyon ve maiyeti, sen yenene dek yolu keser." },
      rule = always(20345),
      foe = function(step) return Battles.Rivals("adventurePVP", step), Battles.RivalLevel(step), "Map_Rival" end,
      start = function(step) loader():StartAdventurePVPBattle(step, 0, Battles.Healthy(9), Battles.Heroes("adventurePVP", false, step), "Map_Rival", nil) end,
    },
  },
}
