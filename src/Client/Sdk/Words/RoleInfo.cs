namespace Quillet;

/// <summary>A role as the publisher's services know it.</summary>
public class RoleInfo
{
    public int m_nUserId { get; set; }

    public int m_nHeadId { get; set; }

    public int m_nModelId { get; set; }

    public int m_nLeve { get; set; }

    public int m_nExp { get; set; }

    public int m_nVip { get; set; }
}

/// <summary>The player's own role.</summary>
public sealed class PlayerInfo : RoleInfo;
