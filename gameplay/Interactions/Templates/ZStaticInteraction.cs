using DAraz.Pool;
using Halvor;

namespace Orvex.ZGame;

/// <summary>One place of something in the scene that is no entity: a seat of a bench.</summary>
public sealed class ZStaticInteraction : InteractionTemplate
{
    Vector3 position_, sitPosition_;
    Quaternion rotation_ = Quaternion.Identity;

    /// <summary>The row of the thing.</summary>
    public int ObjId { get; private set; }

    protected override InteractionCheck Checks => StaticInteractionCheck.Instance;

    public void Init(StaticInteractiveObjectTableBase row, int subIndex, int interactionCfgId, long objUuid)
    {
        (ObjId, PosId) = (row.Id, subIndex);
        position_ = At(row.Position, subIndex);
        sitPosition_ = At(row.SitPosition, subIndex);
        rotation_ = Quaternion.Euler(0, row.RotY[subIndex], 0);
        OnInit(interactionCfgId, objUuid);
    }

    public override Vector3 GetHostPosition() => position_;

    public override Quaternion GetHostRotation() => rotation_;

    public override Vector3 GetSitPosition() => sitPosition_;

    public override void Recycle() => ZObjectPool<ZStaticInteraction>.Shared.Recycle(this);

    /// <summary>Zero beyond the end.</summary>
    static Vector3 At(Halvor.Table.NumberArray places, int index) => new(places[3 * index], places[3 * index + 1], places[3 * index + 2]);
}
