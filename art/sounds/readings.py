"""How the characters of the spoken texts are read, since the synthesiser reads some of them as English."""
import re

# Mandarin in pinyin. A neutral tone is 5.
MANDARIN = """
一yi1 二er4 三san1 四si4 五wu3 六liu4 七qi1 八ba1 九jiu3 十shi2 两liang3 个ge5 张zhang1 分fen1 对dui4 条tiao2
A ei1 J zhei4 Q kiu1 K kei1 M mei4 G ge1 尖jian1 勾gou1 圈quan1 老lao3 小xiao3 大da4 王wang2 牌pai2
带dai4 顺shun4 子zi5 连lian2 飞fei1 机ji1 炸zha4 弹dan4 同tong2 花hua1 葫hu2 芦lu5 铁tie3 支zhi1
不bu4 要yao4 过guo4 出chu1 啦la5 叫jiao4 抢qiang3 地di4 主zhu3 准zhun3 备bei4 好hao3 了le5 起qi3 开kai1 始shi3
我wo3 你ni3 就jiu4 剩sheng4 家jia1 们men5 的de5 是shi4 还hai2 和he2 又you4 都dou1 能neng2 会hui4 各ge4 位wei4
再zai4 见jian4 想xiang3 念nian4 下xia4 次ci4 玩wan2 吧ba5 走zou3 决jue2 战zhan4 到dao4 天tian1 亮liang4
吵chao3 专zhuan1 心xin1 游you2 戏xi4 交jiao1 朋peng2 友you3 告gao4 诉su5 联lian2 系xi4 方fang1 式shi4 么me5
合he2 作zuo4 真zhen1 太tai4 愉yu2 快kuai4 断duan4 线xian4 网wang3 络luo4 怎zen3 这zhe4 差cha4 啊a5
很hen3 高gao1 兴xing4 点dian3 等deng3 儿er5 谢xie4 赢ying2 承cheng2 让rang4 哈ha1 今jin1 手shou3 气qi4
捧peng3 场chang3 多duo1 运yun4 来lai2 挡dang3 住zhu4
"""

# Cantonese in jyutping, as it is spoken at a table: tiles and cards take their rising tones.
CANTONESE = """
一jat1 二ji6 三saam1 四sei3 六luk6 七cat1 八baat3 九gau2 十sap6 万maan6 筒tung2 索sok3 条tiu2
东dung1 南naam4 西sai1 北bak1 风fung1 红hung4 中zung1 发faat3 财coi4 白baak6 板baan2 碰pung3 杠gong3 胡wu4 抢coeng2
大daai6 家gaa1 好hou2 高gou1 兴hing3 见gin3 到dou3 各gok3 位wai2 喂wai3 醒sing2 下haa5 拉laa1 你nei5 啦laa1
不bat1 要jiu3 走zau2 呀aa3 我ngo5 都dou1 没mut6 输syu1 够gau3 是si6 靓leng3 仔zai2 还waan4 女neoi2 啊aa3
君gwan1 子zi2 报bou3 仇sau4 圈hyun1 未mei6 算syun3 迟ci4 出ceot1 牌paai2 知zi1 道dou3 哪naa5 个go3
真zan1 意ji3 思si1 又jau6 了laa3 哎aai1 时si4 手sau2 滑waat6
"""

PAUSES = {"，": ", ", "、": ", ", "。": ". ", "！": "! ", "!": ", ", "？": "? "}


def table(text):
    return dict(re.findall(r"(\S) ?([a-z]+\d)", text))


READINGS = {"cmn": table(MANDARIN), "yue": table(CANTONESE)}
READINGS["yue"]["五"] = "[[@5N]]"  # "ng5" has no vowel, and the synthesiser swallows it: five would be told as nothing


def with_neighbours(syllables):
    """"Not" rises before a falling tone. So does "one", which falls before all others, unless it ends a number."""
    said = list(syllables)
    for place, (syllable, following) in enumerate(zip(syllables, syllables[1:])):
        if syllable in ("yi1", "bu4") and following[-1] == "4":
            said[place] = syllable[:-1] + "2"
        elif syllable == "yi1" and following[-1] in "1235":
            said[place] = "yi4"
    return said


def reading(text, language):
    """What the synthesiser is given; a character that the tables lack is an error."""
    known = READINGS[language]
    syllables = [PAUSES.get(character) or known[character] for character in text]
    if language == "cmn":
        syllables = with_neighbours(syllables)
    return re.sub(r" +([,.!?])", r"\1", " ".join(syllables))
