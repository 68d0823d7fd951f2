namespace GameHost;

public partial class BattlefieldLogic : Engine.Component;
public partial class CTroop;
public partial class BattleGridMgr;
public partial class BattlefieldReports;
