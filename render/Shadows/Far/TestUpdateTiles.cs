using ZPhysx.Velt;

namespace Halvor.Rendering;

/// <summary>Has the far shadows in a box drawn anew whenever it is switched on. For developers.</summary>
public sealed class TestUpdateTiles : VeltBehaviour
{
    [SerializeField] BoxColliderProxy? box;

    protected override void Awake() => box ??= GetComponent<BoxColliderProxy>();

    protected override void OnEnable()
    {
        if (box is not null && ShadowASMPass.IsRuntimeActive)
            ShadowASMPass.Instance!.UpdateTiles(box.Bounds);
    }
}
