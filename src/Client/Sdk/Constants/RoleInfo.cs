namespace Quillet;

/// <summary>A player character, as defined by the publisher's services.</summary>
public class RoleInfo
{
    public int m_nUserId { get; set; }

    public int m_nHeadId { get; set; }

    public int m_nModelId { get; set; }

    public int m_nLeve { get; set; }

    public int m_nExp { get; set; }

    public int m_nVip { get; set; }
}

/// <summary>The player's own character.</summary>
public sealed class PlayerInfo : RoleInfo;
