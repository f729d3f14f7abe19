namespace Magic;

/// <summary>The timeline of a bullet that is edited.</summary>
public sealed class BulletState : IComparable<BulletState>
{
    public int index;
    public bool isEdit;
    public string bulletName = "", fullName = "";
    public double startTime;
    public string assetPath = "";

    public int CompareTo(BulletState? other) => index.CompareTo(EditorOrder.Existing(other).index);
}
