namespace GameHost;

public partial class BattleSkillsLogic;
public partial class CommonSkillsLogic;
public partial class InitiativenessManager : Engine.Component;
public partial class PassivenessManager : Engine.Component;
public partial class BattleFightInfo;
public partial class BattleHarmInfo : BattleFightInfo;
public partial class Hiter;
