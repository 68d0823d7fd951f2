namespace GameHost;

public partial class UnitSoundManager : Engine.Component;
public partial class UITalkController : Engine.Component;
public partial class UnitMaterialsController : Engine.Component;
