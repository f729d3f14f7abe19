using VeltEngine.EventSystems;

namespace VeltEngine.UI;

/// <summary>Changes the mesh that the graphic beside it made.</summary>
public abstract class MeshEffect : UIBehaviour
{
    public abstract void ModifyMesh(UIMesh m);

    private protected override void Switched(bool on) => GetComponent<Graphic>()?.SetVerticesDirty();
}
