namespace GameHost;

/// <summary>Ids of server messages handled by the client's managers. Scripts receive these and many more.</summary>
internal static class ServerMessageIds
{
    // Id of a message about the player's profile, heroes or events.
    public const int Profile = 3;
    public const int ProfileChanged = 10;
    public const int Power = 18;
    public const int Heroes = 350;
    public const int Events = 850;
    public const int EventChanged = 851;

    // Id of a message about the player's army.
    public const int Army = 102;
    public const int CorpsChanged = 103;
    public const int SoldierChanged = 104;
    public const int EquipmentChanged = 108;
    public const int HeartWashes = 127;
    public const int HeartWashChanged = 128;
    public const int RaceScores = 132;
    public const int RaceScoreChanged = 133;
    public const int Weapons = 150;
    public const int WeaponPartChanged = 153;
    public const int WeaponChanged = 154;

    // Id of a message that describes the player's next opponent.
    public const int ArenaOpponent = 452;
    public const int Opponent = 722;

    // Id of a message about the dungeon, such as the blessing that the army gets there.
    public const int Blessing = 251;
    public const int DungeonProgress = 300;
    public const int FloorEntered = 301;
    public const int GiftsCollected = 303;
    public const int BuildingOccupied = 304;
    public const int MonstersChanged = 310;
    public const int RandomNodeChanged = 311;
    public const int Wish = 313;
    public const int RiddleAnswered = 318;
    public const int Jail = 322;
    public const int Clearing = 338;
    public const int NodeModelChanged = 550;
    public const int DutyCondition = 653;
    public const int GuildBossNode = 11348;
}
