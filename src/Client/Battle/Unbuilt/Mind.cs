namespace GameHost;

public partial class HeroAI;
public partial class UnitAiFindPath;
public partial class UnitNavMeshController;
public partial class CSummon;
public partial class CAmbush;
public partial class AmbushManager;
public partial class EnergyBall;
