namespace GameHost;

public partial class AttributeManager : Engine.Component;
public partial class BufferManager : Engine.Component;
