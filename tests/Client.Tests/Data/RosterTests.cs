/*
 * Feeds server messages to the corps manager as JSON and compares what its getters return with
 * what was sent. The constructor registers the manager, and Receive delivers a message by its
 * number. Messages within a test build on each other: a full list (102) sets up the player's own
 * data before single changes follow. Opponents come from two messages of different shape that must
 * give the same result.
 */
using GameHost;
using Xunit;

public sealed class RosterTests : DataTestGame
{
    private readonly CorpsDataManager corps;

    public RosterTests() => corps = Facade.AddManager<CorpsDataManager>(ManagerName.CorpsDataManager);

    [Fact]
    public void Full_roster_messages_create_corps_with_soldier_levels()
    {
        Receive(102, """
            {'soldiers':[{'id':7,'skill1Lv':3},{'id':'9','skill1Lv':'4'}],
             'corps':[{'id':1,'lv':10,'soldier1Id':7,'soldier2Id':9,'soldier5Id':99,'skillStar1':0,'skillStar2':1,'skillStar3':5}],
             'equips':[],'soulHearts':[]}
            """);
        var first = corps.getCorpsDataById(1)!;
        // The skill value 4 comes from soldier 9, whose id and level arrive as text, and not from
        // soldier 7 with 3. Soldier 99 is missing from the list and must not disturb this.
        Assert.Equal((4, 10, 10), (first._skill_1_Value, first.Lv, first.OldLv));
        // A star of 0 stays 0, while higher ones are stored plus one: 1 becomes 2 and 5 becomes 6.
        Assert.Equal((0, 2, 6), (first.SkillStar1, first.SkillStar2, first.SkillStar3));

        Receive(103, "{'type':3,'corpsItem':{'id':1,'lv':12}}");
        // With code 0 the message must change nothing, so the level stays at 12.
        Receive(103, "{'type':3,'corpsItem':{'id':1,'lv':13}}", code: 0);
        Assert.Equal((12, 10), (first.Lv, first.OldLv));

        // An empty array clears the soldiers, but an object in place of the corps array leaves the
        // known corps.
        Receive(102, "{'soldiers':[],'corps':{},'equips':null,'soulHearts':[]}");
        Assert.Equal((1, 0), (corps.getDictionaryCorpsDataCount(), corps.getDictionarySoldierDataCount()));
    }

    [Fact]
    public void Single_roster_updates_keep_the_order()
    {
        Receive(102, "{'soldiers':[],'corps':[{'id':1},{'id':2},{'id':3}],'equips':[{'id':5,'lv':1}],'soulHearts':[]}");
        Receive(103, "{'type':1,'corpsItem':{'id':2,'lv':7}}");
        Assert.Equal(7, corps.getCorpsDataByIndex(1)!.Lv);
        Receive(103, "{'type':'2','corpsItem':{'id':1}}");
        Receive(103, "{'type':1,'corpsItem':{'id':4}}");
        // Corps 4 takes the place that corps 1 left, so the order is not 2, 3, 4.
        Assert.Equal([4, 2, 3], corps.getCanEmbattleCropsArg(0).Select(c => c.CorpsId));
        Assert.Null(corps.getCorpsDataByIndex(3));
        Assert.Null(corps.getCorpsDataByIndex(-1));

        // Unlike type 1 for corps, this does not overwrite a known item.
        Receive(108, "{'type':1,'equipItem':{'id':5,'lv':9}}");
        Assert.Equal(1, corps.getCorpsEquipDataById(5)!.Lv);
    }

    [Fact]
    public void Soul_heart_rolls_fill_their_slots_unlocked()
    {
        Receive(102, """
            {'soldiers':[],'corps':[],'equips':[],
             'soulHearts':[{'id':1,'lockInfoList':[1,0,1,0,1,1,1],'washDataList':[1,2,3,4,5,6,7,8,9,10,11,12,13,14,15,16]}]}
            """);
        var heart = corps.getCorpsSoulHeartsDataById(1)!;
        Assert.Equal((1, 0, 1), (heart.extlock1, heart.extlock2, heart.extlock5));
        // Each slot takes three numbers, so slot 5 starts at 4 * 3 + 1 = 13. Slots 1 and 5 are
        // filled although their locks are 1.
        Assert.Equal((1, 2, 3, 13, 15), (heart.newExtAttr1, heart.newExtValue1, heart.newMaxValue1, heart.newExtAttr5, heart.newMaxValue5));

        // An event with a known id is replaced, and the rest of the list is still processed.
        Receive(127, "{'events':[{'id':1,'paramsList':[5,6]}]}");
        Receive(127, "{'events':[{'id':1,'paramsList':[7]},{'id':2}]}");
        Assert.Equal((7, 2), (corps.getCorpsHeartsWashEventById(1)!.params1, corps.getDictionaryCorpsHeartsWashEventCount()));
    }

    [Fact]
    public void Roster_sorting_is_stable()
    {
        Receive(102, """
            {'soldiers':[],'equips':[],'soulHearts':[],
             'corps':[{'id':1,'power':100},{'id':2,'power':500},{'id':3,'power':300},{'id':4,'power':300}]}
            """);
        foreach (var id in new[] { 1, 3, 4 })
            corps.getCorpsDataById(id)!.Formation = 1;
        // Corps in formation come first, then those with more power. Corps 3 and 4 tie at 300 and
        // keep their order of arrival.
        Assert.Equal([3, 4, 1, 2], corps.getDictionaryCorpsDataOrder().Keys);
        Assert.Equal([2, 3, 4, 1], corps.getDictionaryCorpsDataOrderPower().Keys);
        Assert.Equal(2, corps.getCorpsDataByIndex(0)!.CorpsId);
    }

    [Fact]
    public void Arena_and_tower_messages_describe_opponents_alike()
    {
        const string Arena = """
            {'battleRandom':77,'isNpc':false,'soldiers':[null,{'id':7,'skill1Lv':3}],
             'corps':[{'id':1,'baseId':500,'soldier1Id':7,'skillStar1':4}],'equips':[{'id':2}],'soulHearts':[]}
            """;
        const string Tower = """
            {'isRobot':false,'soldier':[{'id':7,'skill1Lv':3}],
             'corps':[{'id':1,'baseId':500,'soldier1IdList':[7],'soldier2IdList':[]}],'equips':[{'id':2}],'soulHeart':[]}
            """;
        foreach (var (id, message) in new[] { (452, Arena), (722, Tower) })
        {
            Receive(id, message);
            var opponent = corps.getEnemyCorpsDataById(1)!;
            Assert.Equal((500, 7, 0), (opponent.BaseId, opponent.Soldier_1, opponent.Soldier_2));
            Assert.Equal((3, 0), (opponent._skill_1_Value, opponent.SkillStar1));
            Assert.NotNull(corps.getEnemyCorpsEquipDataById(2));
        }
        // The tower message has no random number, so the one from the arena stays.
        Assert.Equal(77, BattleResourcesManager.Instance.ServerRandomNum);

        // An NPC opponent removes the earlier corps, but the random number is still taken over.
        Receive(452, "{'battleRandom':78,'isNpc':true}");
        Assert.Null(corps.getEnemyCorpsDataById(1));
        Assert.Equal(78, BattleResourcesManager.Instance.ServerRandomNum);
    }
}
