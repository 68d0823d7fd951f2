namespace GameHost;

public partial class AttributeManager : Engine.Component;
public partial class BufferManager : Engine.Component;
public partial class BattleFightInfo_Attribute;
public partial class BattleFightInfo_Sequelae;
