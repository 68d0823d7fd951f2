namespace GameHost;

public partial class CProjectile : Engine.Component;
public partial class CHero;
public partial class UnitSoundManager : Engine.Component;
public partial class UITalkController : Engine.Component;
public partial class UnitMaterialsController : Engine.Component;
