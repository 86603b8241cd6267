-- Texts in the player's language. A row without that language shows English.

local function inLanguage(row)
  if not row then
    return nil
  end
  return row[Texts.Language()] or row.EN
end

Texts = {}

local names = { [1] = "CH", [2] = "CT", [4] = "EN", [8] = "KO", [16] = "JA", [32] = "RU", [64] = "TR" }

function Texts.Language()
  return names[AppConst.lang]
end

-- Korean particles depend on whether the word before them ends in a consonant or a vowel. A text that gets the word later has both forms.
local particles = { { "이%(가%)", "이", "가" }, { "은%(는%)", "은", "는" }, { "을%(를%)", "을", "를" }, { "%(으%)로", "으로", "로" } }

-- The final consonants of digits that are read aloud, numbered as in syllables: 0 is none. After 8, an L, the particle is "로", as after a vowel.
local endings = { ["0"] = 21, ["1"] = 8, ["3"] = 16, ["6"] = 1, ["7"] = 8, ["8"] = 8 }

local function ending(letter)
  return endings[letter] or letter:find("[가-힣]") and (letter:byte() - ("가"):byte()) % 28 or 0
end

local function withParticles(text)
  for _, particle in ipairs(particles) do
    text = text:gsub("(.)" .. particle[1], function(letter)
      local last = ending(letter)
      return letter .. particle[(last == 0 or last == 8 and particle[3] == "로") and 3 or 2]
    end)
  end
  return text
end

-- The text with this key, with {1}, {2} ... replaced by the values.
function Texts.Get(key, ...)
  local text = inLanguage(GetTableData("TextConfig", key)) or key
  local values = { ... }
  text = text:gsub("{(%d)}", function(i) return tostring(values[tonumber(i)]) end)
  return Texts.Language() == "KO" and text:find("(", 1, true) and withParticles(text) or text
end

local columns = { EN = 1, CH = 2, CT = 3, JA = 4, KO = 5, RU = 6, TR = 7 }

-- A text out of a list in a data row, which has the languages in the order of Data/Texts.
function Texts.Of(list)
  return list[columns[Texts.Language()]]
end

function LocalizationLabel(key)
  return inLanguage(GetTableData("TextConfig", key))
end

function LocalizationText(id)
  return inLanguage(GetTableData("TextConfig", id))
end

-- Characters that differ between simplified and traditional Chinese.
local simplified =
  "项昼矶万与丝两个丰为于云从仆们众会传伤伦体余债倾偿军冲决况冻净准减凯击则剑剧动区卫却双发变叠号后吗听呜响唤喷噜团围圆圣场坚坠垒墙声处备复够头奥妈娲" ..
  "孙审对寻将尔尘尽层属岛币帅师并废开张弥弑弹强归态总恶慑战扩扫抢护担拢挡挣损换掷敌数斗斩断无时晕术机杀条来枪标桩梦楼横气没泽涌涛涡游湿满濑濒灭灯灵" ..
  "炮点烟烧烬猎猫献玛环现瑶电疗盏着矿碍礼离种窃简约纳纵线织终绊经结给绝统继绪续缚缩缴网罗罚羁肤脉脱苏荆荣药莱获虚虫蚀补袭装见视触记许讽诅诈诱请读谁" ..
  "货贯费贼赛赶跃踪车转轮轰载较边过运还这进远连迹钟钻铁铐铠银链锁锈锋锐镜镣长门闪间阁阎队阳阴阵陨随隐难雾静须领颗额风飘飞饵饿驭驱驾鲁鸣黄齐龙" ..
  "内务夺宾胜败贵迟顾热级带应报纱莲藓铲狮猬" ..
  "专举义乐伪侧兽冈创势华参启国奋宝宽岿广弯当悬戏户抛抟拥择挥捣搅摇毁汤浓涤渐温湾溅滚潜炼牺独狭盖盘积称竖笔红绕绽缓缕缠脚节芦苇苍荡蜕让" ..
  "诵赎赠躯轻达针钢锤镇镰问闲韧顽频饥馈驰骗鱼鳞鸟鹰卷该" ..
  "东么习亲写几别单卖厌员嘘园块妇实帘异愿摆树样涨炉猪签练细编艺萝认讨议访诉试话说贺轴邻错闻顺饱" ..
  "丛丧书买争儿关凉凭刚刹匀压叶坛壮壳夹奖学岁峡帮干庆恋惊愤扑执挤捡据撑旧杆杠检槛欢汉浆浇滩烛烦烫爱画篱纸纽绿缝职肃脸萤营蜡蝎裤观规觉订讲设证" ..
  "评识诗调谢贝辩适选遥邮酱采钥钱铺键锻闭顶题饭马骑鱿鸡" ..
  "里伞锅坏拦荧惧暂届愈尸尝遗帜坟髅雏范跷茧宁凤萨魇齿残寿绵厂钝稳医鸦哑闹沟脑馅释赢腾颤洒扰饼屿阔呛划课痒恒"
local traditional =
  "項晝磯萬與絲兩個豐為於雲從僕們眾會傳傷倫體餘債傾償軍衝決況凍淨準減凱擊則劍劇動區衛卻雙發變疊號後嗎聽嗚響喚噴嚕團圍圓聖場堅墜壘牆聲處備復夠頭奧媽媧" ..
  "孫審對尋將爾塵盡層屬島幣帥師並廢開張彌弒彈強歸態總惡懾戰擴掃搶護擔攏擋掙損換擲敵數鬥斬斷無時暈術機殺條來槍標樁夢樓橫氣沒澤湧濤渦遊濕滿瀨瀕滅燈靈" ..
  "砲點煙燒燼獵貓獻瑪環現瑤電療盞著礦礙禮離種竊簡約納縱線織終絆經結給絕統繼緒續縛縮繳網羅罰羈膚脈脫蘇荊榮藥萊獲虛蟲蝕補襲裝見視觸記許諷詛詐誘請讀誰" ..
  "貨貫費賊賽趕躍蹤車轉輪轟載較邊過運還這進遠連跡鐘鑽鐵銬鎧銀鏈鎖鏽鋒銳鏡鐐長門閃間閣閻隊陽陰陣隕隨隱難霧靜須領顆額風飄飛餌餓馭驅駕魯鳴黃齊龍" ..
  "內務奪賓勝敗貴遲顧熱級帶應報紗蓮蘚鏟獅蝟" ..
  "專舉義樂偽側獸岡創勢華參啟國奮寶寬巋廣彎當懸戲戶拋摶擁擇揮搗攪搖毀湯濃滌漸溫灣濺滾潛煉犧獨狹蓋盤積稱豎筆紅繞綻緩縷纏腳節蘆葦蒼蕩蛻讓" ..
  "誦贖贈軀輕達針鋼錘鎮鐮問閒韌頑頻飢饋馳騙魚鱗鳥鷹捲該" ..
  "東麼習親寫幾別單賣厭員噓園塊婦實簾異願擺樹樣漲爐豬簽練細編藝蘿認討議訪訴試話說賀軸鄰錯聞順飽" ..
  "叢喪書買爭兒關涼憑剛剎勻壓葉壇壯殼夾獎學歲峽幫乾慶戀驚憤撲執擠撿據撐舊桿槓檢檻歡漢漿澆灘燭煩燙愛畫籬紙紐綠縫職肅臉螢營蠟蠍褲觀規覺訂講設證" ..
  "評識詩調謝貝辯適選遙郵醬採鑰錢鋪鍵鍛閉頂題飯馬騎魷雞" ..
  "裡傘鍋壞攔熒懼暫屆癒屍嘗遺幟墳髏雛範蹺繭寧鳳薩魘齒殘壽綿廠鈍穩醫鴉啞鬧溝腦餡釋贏騰顫灑擾餅嶼闊嗆劃課癢恆"
local letters = {}
for i = 1, #simplified do
  letters[simplified:sub(i, i)] = traditional:sub(i, i)
end

-- Some simplified characters have several traditional forms: what replacing single characters makes of a word, and the right word.
local inWords = {
  { "鬥篷", "斗篷" }, { "金發", "金髮" }, { "後羿", "后羿" }, { "面包", "麵包" }, { "蘿卜", "蘿蔔" }, { "遊回", "游回" }, { "遊過", "游過" }, { "收獲", "收穫" },
  { "奇跡", "奇蹟" }, { "復蘇", "復甦" }, { "一只", "一隻" }, { "三只", "三隻" }, { "3只", "3隻" }, { "哪只", "哪隻" }, { "是只", "是隻" }, { "衝走", "沖走" }, { "衝壓", "沖壓" },
  { "對表", "對錶" }, { "芬裡", "芬里" }, { "西裡斯", "西里斯" }, { "家伙", "傢伙" }, { "同伙", "同夥" }, { "根須", "根鬚" }, { "盡早", "儘早" }, { "盡快", "儘快" }, { "抽煙", "抽菸" },
  { "裙擺", "裙襬" }, { "彌漫", "瀰漫" }, { "抵御", "抵禦" }, { "扎在", "紮在" }, { "布下", "佈下" }, { "幸存", "倖存" }, { "回響", "迴響" }, { "幾周", "幾週" }, { "幾率", "機率" },
  { "克制", "剋制" }, { "劃船", "划船" }, { "奶酪", "乳酪" }, { "腳手架", "鷹架" }, { "衝退", "沖退" }, { "衝出一塊", "沖出一塊" },
}

function Texts.Traditional(chinese)
  local text = chinese:gsub(".", letters)
  for _, word in ipairs(inWords) do
    text = text:gsub(word[1], word[2])
  end
  return text
end

-- The translations of names and descriptions, by their English text.
local words

-- In Korean descriptions, a number stays on the same line as the word that says what it counts. \160 is a space that doesn't break.
local function withNumbersKept(korean)
  return (korean:gsub("력 {", "력\160{"):gsub("} 피해", "}\160피해"):gsub("초 동안", "초\160동안"))
end

local function readWords(language)
  words = { [""] = "" }
  local places = { JA = 1, KO = 2, RU = 3, TR = 4 }
  Lines.Each(require "Words", function(english, ...)
    local text = select(places[language], ...)
    words[english] = language == "KO" and withNumbersKept(text) or text
  end)
end

-- Chinese and Japanese have no space between words, sentences and numbers.
local hasSpaces = { EN = true, KO = true, RU = true, TR = true }

function Texts.Joined(first, second)
  return first .. (hasSpaces[Texts.Language()] and " " or "") .. second
end

-- Ends a text with a full stop, if it has none.
function Texts.Sentence(text)
  local stop = hasSpaces[Texts.Language()] and "." or "。"
  return text:sub(-1) == stop and text or text .. stop
end

function Texts.List(names)
  return table.concat(names, Texts.Get("comma"))
end

-- 0.7 is 0,7 in some languages.
function Texts.Number(format, number)
  local text = format:format(number)
  return AppConst.HasComma and text:gsub("%.", ",") or text
end

-- By so many percent: +15%, which is +%15 in Turkish.
function Texts.More(percent)
  return "+" .. Texts.Get("percent", Texts.Number("%.3g", percent))
end

-- The translation of a name or description, which the data rows have in English and simplified Chinese.
function Texts.Either(english, chinese)
  local language = Texts.Language()
  if language == "EN" then
    return english
  elseif language == "CH" then
    return chinese
  elseif language == "CT" then
    return Texts.Traditional(chinese)
  end
  if not words then
    readWords(language)
  end
  if not words[english] then
    words[english] = english
    Util.LogWarning("Words.lua lacks " .. english)
  end
  return words[english]
end
