/*
 * Checks how the managers for the role, weapons, heroes and events store what server messages
 * contain, and that scripts hear of changes. A test adds its manager first, then sends messages
 * through Receive and reads the stored data. Lua modules supply the tables that the managers
 * consult on the way. Several messages in a row show which fields a later one replaces, keeps or
 * resets. The last test needs no server and fixes the numbers of the random generator.
 */
using Engine;
using GameHost;
using Xunit;

public sealed class ProfileTests : DataTestGame
{
    private readonly Listener scripts = new();

    /// <summary>
    /// A table that can be checked by eye: level 6 needs 600 experience and level 7 needs 700.
    /// Tests with other needs define the module again, which replaces this one.
    /// </summary>
    public ProfileTests() => Script("BaseLevelExpDataMgr = { FunGetNeedExp = function(kind, level) return level * 100 end }");

    [Fact]
    public void Profile_changes_from_the_server_notify_scripts()
    {
        var role = Facade.AddManager<RoleDataManager>(ManagerName.RoleDataManager).getRoleData();
        Zaro.Event.registerOut("onWindEventToLua", scripts, nameof(Listener.Receive));
        // Numbers may arrive as texts, such as the id '7'. The coins, 2^53 - 1, are far beyond 32
        // bits and must not lose a digit.
        Receive(3, "{'role':{'id':'7','name':'阿紫','level':6,'power':50,'coin':9007199254740991,'x':4}}");
        Assert.Equal((7, "阿紫", 600, 50, 9007199254740991, 4), (role.RoleId, role.Name, role.MaxExp, role.OldPower, role.Coin, role.Pos_x));

        Receive(10, "{'level':7,'power':50,'vipLv':0,'gold':'12'}");
        Receive(10, "{'power':60}");
        Receive(18, "{'powerType':4,'power':900,'totalPower':60}");
        Receive(18, "{'powerType':11,'power':1,'totalPower':70}");
        // The second message 10 names only the power, so the level, experience and gold of the
        // first one stay.
        Assert.Equal((7, 6, 700, 600, 12), (role.Level, role.OldLevel, role.MaxExp, role.OldMaxExp, role.Gold));
        // The type 4 value goes to DevPower, and the later one of type 11 does not overwrite it.
        // OldPower is the total before its last change, from 60 to 70.
        Assert.Equal((70, 60, 900), (role.Power, role.OldPower, role.DevPower));
        // Hands the waiting events to the registered objects, so it has to come before the check.
        // The two power events match the two changes of the total, 50 to 60 and 60 to 70, although
        // power is sent four times after the profile.
        Zaro.Event.processOutEvents();
        Assert.Equal(
            ["WND_EVENT_UPDATE_LEVEL", "WND_EVENT_UPDATE_VIP", "WND_EVENT_UPDATE_POWER", "WND_EVENT_UPDATE_POWER"], scripts.Received);

        Receive(3, "{'role':{'id':7,'name':null,'icon':null}}");
        // A new profile replaces the old one completely: null gives an empty name, and the absent
        // position falls from 4 back to 0.
        Assert.Equal((7, "", 0), (role.RoleId, role.Name, role.Pos_x));
    }

    /// <summary>
    /// The Lua function returns nothing for such a level. That must count as 0 and not keep the
    /// message from being stored.
    /// </summary>
    [Fact]
    public void Levels_beyond_the_experience_table_need_none()
    {
        Script("BaseLevelExpDataMgr = { FunGetNeedExp = function() end }");
        var role = Facade.AddManager<RoleDataManager>(ManagerName.RoleDataManager).getRoleData();
        Receive(10, "{'level':999,'power':5}");
        Assert.Equal((999, 0, 5), (role.Level, role.MaxExp, role.Power));
    }

    [Fact]
    public void Weapon_combos_need_all_their_weapons()
    {
        Script("""
            BaseWeaponDataMgr = { GetBaseWeaponForCS = function(id)
              local weapon = GameHost.BaseWeaponInfo.New()
              weapon.nId, weapon.nSkill = id, id + 10
              return weapon
            end }
            """);
        var weapons = Facade.AddManager<WeaponDataManager>(ManagerName.WeaponDataManager);
        // The base weapons 1, 2 and 3 have the skills 11, 12 and 13, so this combo needs the first
        // two, found either by skill or by weapon.
        InstanceManager.Config.AddBaseWeaponComboInfo(
            new BaseWeaponComboInfo { id = 1, skill1 = 11, skill2 = 12, weapon1 = 1, weapon2 = 2, comboskill = 90 });
        Receive(150, """
            {'weapons':[{'id':101,'baseWeaponId':1,'star':3,'unLocked':'true'},
               {'id':102,'baseWeaponId':2,'star':2},{'id':103,'baseWeaponId':3,'star':1}],
             'weaponParts':[{'id':5}]}
            """);
        Receive(150, "{'weapons':{},'weaponParts':[]}");
        // An empty array clears the parts, but an empty object in place of the weapon list leaves
        // the three weapons as they were.
        Assert.Equal((3, 0), (weapons.getListWeaponData().Count, weapons.getListWeaponPartData().Count));
        Assert.True(weapons.getListWeaponDataById(101)!.unLocked);

        // Further weapons among the arguments do not change the star of a combo.
        List<WeaponComboData>? active = null;
        // Neither the order of the skills nor an empty slot 0 matters. The four calls add to the
        // same list, which the first one creates: the second adds nothing, as skill 11 alone is no
        // combo.
        weapons.getWeaponComboBySkillId(ref active, 12, 0, 11, 13);
        weapons.getWeaponComboBySkillId(ref active, 11, 0, 0, 0);
        weapons.getWeaponComboById(ref active, 1, 101, 102, 103, 0);
        // The number in front tells what the ids are: 1 stands for the player's own weapons, as
        // above, and 2 for base weapons.
        weapons.getWeaponComboById(ref active, 2, 2, 1, 0, 0);
        // The combo has star 2, the lower of 3 and 2. The third weapon has star 1 but is no part
        // of it.
        Assert.Equal([(90, 2), (90, 2), (90, 2)], active!.Select(c => (c.ComboInfo!.comboskill, c.Star)));

        // A second weapon with the same id is added, but the older one is found. A new base weapon does not change the skill.
        Receive(154, "{'type':1,'weapon':{'id':101,'baseWeaponId':3}}");
        Receive(154, "{'type':3,'weapon':{'id':101,'baseWeaponId':2}}");
        var older = weapons.getListWeaponDataById(101)!;
        Assert.Equal((4, 2, 11), (weapons.getListWeaponData().Count, older.BaseId, older.SkillId));
    }

    [Fact]
    public void Hero_battle_skills_are_saved_for_the_next_start()
    {
        Script("""
            BaseHeroDataMgr = { FunGetById = function(id) if id < 3 then return { id = id, skill = id, passiveSkill = 5 } end end }
            BaseHeroSkillDataMgr = { FunGetById = function(id)
              if id == 1 then return { id = 1, type = 1, benefit = 0, cdt = 9, affectBattle = 21 } end
            end }
            """);
        var gods = Facade.AddManager<GodsDataManager>(ManagerName.GodsDataManager);
        // Ids come both as text and as numbers. Hero 3 has no row in Lua but is still listed, with
        // a passive skill of 0.
        Receive(350, "{'heroInfo':{'curHero':1,'mainSkillLv':null,'herosList':['1',2,3],'skillsList':[7,7,9]}}");
        Assert.Equal((21, 5, 0), (gods.GetGodCur()!.Skill, gods.GetGodDataById(2)!.passiveSkill, gods.GetGodDataById(3)!.passiveSkill));
        Receive(350, "{'heroInfo':null}");
        // A message without hero data changes nothing, so the skills of the first one remain, with
        // the repeated 7 kept once.
        Assert.Equal([7, 9], gods.GetSkillList());
        Receive(350, "{'heroInfo':{'curHero':1,'herosList':0}}");
        Assert.Empty(gods.GetGodsData());
        // The saved text still holds battle skill 21, which comes from affectBattle of the current
        // hero's skill, although the hero list is empty by now.
        Assert.Equal("21,0,0,", Preferences.GetText("lockGodSkills"));
    }

    [Fact]
    public void Event_updates_change_only_the_named_fields()
    {
        var events = Facade.AddManager<EventDataManager>(ManagerName.EventDataManager);
        Receive(850, "{'events':[{'id':1,'expireTime':1700,'paramsList':[1,2]},{'id':2}]}");
        // Type 3 updates the stored object in place, so "first" also shows the later update. Only
        // the module is named here, which must leave the expiry and both parameters alone.
        Receive(851, "{'type':3,'event':{'id':1,'module':4}}");
        var first = events.getEventDatasById(1)!;
        Assert.Equal((4, "1700", 2), (first.moduleId, first.expireTime, first.pEventParams.Count));
        Receive(851, "{'type':3,'event':{'id':1,'paramsList':[5,6]}}");
        Assert.Equal([5, 6], first.pEventParams);
        // No event has the id 9, so both stay. The second one came without an expiry, which
        // remains null.
        Receive(851, "{'type':2,'event':{'id':9}}");
        Assert.Equal((2, null), (events.getAllEventDatasCount(0), events.getEventDatasByIndex(1)!.expireTime));
    }

    [Fact]
    public void Script_random_numbers_repeat_with_their_seed()
    {
        var random = new RandomCreator();
        Assert.Equal(0, random.GetRandom(0));
        // The exact numbers are fixed, so any change to the arithmetic or the default seeds fails
        // here.
        Assert.Equal([2080, 272648, 359620, 947732], Enumerable.Range(0, 4).Select(_ => random.GetRandom(1_000_000)));
        // The third seed needs more than 32 bits. GetZ3 must return it whole, as cutting it would
        // leave 12345.
        random.SetStartSeed(12345, 12345, (1UL << 32) + 12345, 12345);
        Assert.Equal((1UL << 32) + 12345, random.GetZ3());
        Assert.Equal([197162, 261592, 908174], Enumerable.Range(0, 3).Select(_ => random.GetRandom(1_000_000)));
    }

    private sealed class Listener
    {
        public List<string> Received { get; } = [];

        /// <summary>
        /// Found by its name when an event is delivered. Only the name of the change is kept, in
        /// the order of arrival.
        /// </summary>
        public void Receive(string change, object? argument) => Received.Add(change);
    }
}
