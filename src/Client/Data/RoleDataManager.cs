/*
 * Maintains a single RoleData that callers read live. OnCreate subscribes three handlers:
 * ReadProfile refills the whole record, ReadChanges applies single fields through the table of
 * keys and setters built in the constructor, and ReadPower updates the total and one category.
 * Where a change raises a screen event, the fields are assigned first, so a listener finds both
 * the old and the new value in the record. Loading a profile raises none of these events itself.
 */
using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>Keeps the player's profile in sync with the server and notifies scripts of changes.</summary>
public sealed class RoleDataManager : Manager
{
    private const int PlayerLevels = 1;

    /// <summary>
    /// Changed in place and never replaced, because getRoleData hands out this reference and a new
    /// instance would leave its holders with stale values.
    /// </summary>
    private readonly RoleData role = new();
    private readonly (string Key, Action<JsonNode> Apply)[] changes;

    /// <summary>
    /// In the tuple assignments the right side is evaluated before either field is written, so
    /// energy going from 10 to 8 gives OldEnergy 10 and Energy 8. The setters run only when
    /// ReadChanges calls them, not during construction.
    /// </summary>
    public RoleDataManager() => changes =
    [
        ("coin", value => role.Coin = FieldValueParser.Long(value.Text())),
        ("purpleDiamond", value => role.PurpleDiamond = FieldValueParser.Long(value.Text())),
        ("energy", value => (role.OldEnergy, role.Energy) = (role.Energy, value.GetValue<int>())),
        ("gold", value => role.Gold = FieldValueParser.Long(value.Text())),
        ("exp", value => (role.OldExp, role.Exp) = (role.Exp, value.GetValue<int>())),
        ("level", value => SetLevel(value.GetValue<int>())),
        ("vipLv", value =>
        {
            (role.OldVip, role.Vip) = (role.Vip, value.GetValue<int>());
            // Raised even if the level received equals the current one, since this setter does not
            // compare them.
            GameToScreenEventSender.Raise("WND_EVENT_UPDATE_VIP");
        }),
        ("vipPoint", value =>
        {
            (role.OldVipExp, role.VipExp) = (role.VipExp, value.GetValue<int>());
            GameToScreenEventSender.Raise("WND_EVENT_UPDATE_VIP_EXP");
        }),
        ("name", value => role.Name = value.GetValue<string>()),
        ("intro", value => role.Intro = value.GetValue<string>()),
        ("curHero", value => role.CurHero = value.GetValue<int>()),
        ("strong", value => role.Strong = value.GetValue<float>()),
        ("intelligence", value => role.Intelligence = value.GetValue<float>()),
        ("knowledge", value => role.Knowledge = value.GetValue<float>()),
        ("leadership", value => role.Leadership = value.GetValue<float>()),
        ("nobility", value => role.Nobility = value.GetValue<int>()),
        ("nobilityGotTime", value => role.NobilityGotTime = value.GetValue<int>()),
        ("maxBuildQueueCount", value => role.maxBuildQueueCount = value.GetValue<int>()),
        ("maxTecQueueCount", value => role.maxTecQueueCount = value.GetValue<int>()),
        ("rechargeGiftState", value => role.RechargeGiftState = value.GetValue<int>()),
        ("power", value => SetPower(value.GetValue<int>())),
        ("internalAffairs", value =>
            ChangeAndNotify(ref role.InternalAffairs, ref role.OldInternalAffairs, value.GetValue<int>(), "WND_EVENT_UPDATE_INTERNAL")),
        ("prosperity", value =>
            ChangeAndNotify(ref role.Prosperity, ref role.OldProsperity, value.GetValue<int>(), "WND_EVENT_UPDATE_PROSPERITY")),
        ("isShowFirst", value => role.IsShowFirst = value.GetValue<bool>()),
        ("regTime", value => role.RegTime = FieldValueParser.Long(value.Text())),
        ("lordTokenLv", value => role.LordTokenLv = value.GetValue<int>()),
        ("inviteCode", value => role.InviteCode = value.GetValue<string>()),
        ("superDoubleBuyId", value =>
        {
            role.SuperDoubleBuyId = value.GetValue<int>();
            GameToScreenEventSender.Raise("WND_EVENT_UPDATE_DOUBLE_BUYID");
        }),
    ];

    /// <summary>
    /// Looked up at each use, so constructing this manager does not require the configuration to
    /// exist yet.
    /// </summary>
    private static ConfigManager Config => InstanceManager.Config;

    /// <summary>Returns the live record, which is the same instance for the whole session.</summary>
    public RoleData getRoleData() => role;

    /// <summary>
    /// Runs the same handler as the subscription to power messages. Handling one message twice
    /// leaves OldPower intact, since an equal total changes nothing.
    /// </summary>
    public void onMsgUpdatePowerReceive(NetMessageEvent message) => ServerMessageSubscriptions.HandleIfAccepted(message, ReadPower);

    protected override void OnCreate()
    {
        ServerMessageSubscriptions.Listen(ServerMessageIds.Profile, ReadProfile);
        ServerMessageSubscriptions.Listen(ServerMessageIds.ProfileChanged, ReadChanges);
        ServerMessageSubscriptions.Listen(ServerMessageIds.Power, ReadPower);
        Owner.SurvivesSceneLoads = true;
    }

    private void ReadProfile(JsonObject data)
    {
        // A message without a role object leaves the record untouched, thresholds included.
        if (data["role"] is not JsonObject profile)
            return;
        RecordReader<RoleData>.ReadAndReset(role, new JsonRecordFieldSource(profile));
        // Must follow the read, because the threshold depends on the level just loaded. Both
        // fields get the same value, as a fresh profile has no earlier level to show.
        role.MaxExp = role.OldMaxExp = Config.getLevelUpExp(PlayerLevels, role.Level);
    }

    private void ReadChanges(JsonObject data)
    {
        // A key that is absent or holds JSON null yields null and leaves its field alone. The
        // table, not the message, sets the order: if both level and exp arrive, exp is applied
        // first and is already current when the level event is raised.
        foreach (var (key, apply) in changes)
            if (data[key] is { } value)
                apply(value);
    }

    private void ReadPower(JsonObject data)
    {
        // Stored before the category, so a listener to the total's event still sees the previous
        // category value.
        SetPower(data.Read<int>("totalPower"));
        var power = data.Read<int>("power");
        // A type outside these cases changes no category, though the total is already stored.
        switch ((PowerType)data.Read<int>("powerType"))
        {
            case PowerType.Corp: role.CorpPower = power; break;
            case PowerType.Weapon: role.WeaponPower = power; break;
            case PowerType.Hero: role.HeroPower = power; break;
            case PowerType.LordDev: role.DevPower = power; break;
            case PowerType.Technology: role.TechnologyPower = power; break;
            case PowerType.Privilege: role.PrivilegePower = power; break;
            case PowerType.Glory: role.GloryPower = power; break;
            case PowerType.Soldier: role.SoldierPower = power; break;
            case PowerType.Wall: role.WallPower = power; break;
            case PowerType.Treasure: role.TreasurePower = power; break;
        }
    }

    /// <summary>
    /// Does not compare with the current level: receiving level 6 twice makes OldLevel 6 as well
    /// and raises the event again.
    /// </summary>
    private void SetLevel(int level)
    {
        (role.OldLevel, role.OldMaxExp) = (role.Level, role.MaxExp);
        role.Level = level;
        // Has to come after the old threshold is saved. Going from level 5 to 6, OldMaxExp keeps
        // the amount for 5 while MaxExp gets the amount for 6.
        role.MaxExp = Config.getLevelUpExp(PlayerLevels, level);
        GameToScreenEventSender.Raise("WND_EVENT_UPDATE_LEVEL");
    }

    private void SetPower(int power) => ChangeAndNotify(ref role.Power, ref role.OldPower, power, "WND_EVENT_UPDATE_POWER");

    private static void ChangeAndNotify(ref int value, ref int old, int now, string change)
    {
        // An equal value must not shift the pair: after 100 changes to 120, a second 120 would
        // otherwise make the old value 120 too and lose the difference.
        if (value == now)
            return;
        (old, value) = (value, now);
        GameToScreenEventSender.Raise(change);
    }
}
