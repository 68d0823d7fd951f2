namespace GameHost;

public partial class BattleManager : Engine.Component;
