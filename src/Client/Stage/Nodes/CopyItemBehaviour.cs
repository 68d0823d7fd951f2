using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Sets up the object of a node as configured. Its position and model are set once; later only its markers change.</summary>
public abstract partial class CopyItemBehaviour : Component
{
    private const string BodyBind = "Bip/Particle_View/Body_Bind";
    private const string FogName = "fog_effect";

    /// <summary>
    /// Capsule radius of a node at which the fog effect has its original size. For other nodes it is scaled in proportion.
    /// </summary>
    private const float FogRadius = 2.53f;

    public NodeBaseInfo nodeBaseInfo { get; } = new();

    protected CapsuleCollider Capsule { get; private set; } = null!;

    protected BaseDnfRdmNodeCfgCS Node { get; private set; } = null!;

    /// <summary>Applies the node's configuration to its new object.</summary>
    public virtual void TransFrom(BaseDnfRdmNodeCfgCS baseDnfRdmNodeCfg)
    {
        Node = baseDnfRdmNodeCfg;
        (Owner.LocalScale, Owner.Rotation) = (Vector3.One, Quaternion.Identity);
        var hadCapsule = Owner.Get<CapsuleCollider>() is not null;
        Capsule = Owner.GetOrAdd<CapsuleCollider>();
        if (!hadCapsule)
            UpdateCollider();
        Owner.Get<CorpConfigBehaviour>()?.SetShowType(CorpConfigBehaviour.CorpType.Copy);
        OnInit();
        FillInfo(nodeBaseInfo);
    }

    /// <summary>Called whenever the node is refreshed.</summary>
    public virtual void UpdateBehaviour(CopyItemData copyItemData) { }

    public void SetModelDefaultAction()
    {
        if (Node.startAction != 0)
            SetModelStartAction(Node.startAction);
    }

    public void SetModelStartAction(int startAction) =>
        Owner.Animate((ROLE_STATE)startAction, CopyUtil.GetActionName((ROLE_STATE)startAction));

    protected abstract void OnInit();

    /// <summary>Sizes the capsule of a model that has none of its own.</summary>
    protected virtual void UpdateCollider() { }

    /// <summary>
    /// Completes the object of a node that has been positioned: adds its fog and starts its initial animation. Disables the model's own
    /// obstacle, because the floor keeps one for each node, even while the node has no object.
    /// </summary>
    protected void SetUpNode()
    {
        if (CopyUtil.IsPath(Node.fogEffect) && Owner.Child(BodyBind) is { } body && body.Child(FogName) is null)
            body.SpawnAt(body.Position, Node.fogEffect, FogName)?.LocalScale = new Vector3(Capsule.Radius / FogRadius);
        Owner.Get<NavObstacle>()?.Enabled = false;
        SetModelDefaultAction();
    }

    private void FillInfo(NodeBaseInfo info)
    {
        info.CopyNodeName = Node.name;
        info.nCopyId = Node.copyId;
        info.nNodeId = Node.id;
        (info.nTrigger, info.nType) = (Node.trigger, Node.nodeType);
        info.IsRandom = Node.isRandom;
        info.nMonsterGroupId = Node.monsters;
        info.isDestroy = Node.isDestroy;
        (info.PreNodeId, info.PreNodeIds) = (0, [.. Node.nPreNodeIds]);
        info.vecPostion = Node.vecPostion;
        info.Posx = Owner.Position.X;
        info.Posz = Owner.Position.Z;
    }
}
