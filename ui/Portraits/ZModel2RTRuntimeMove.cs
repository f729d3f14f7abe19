/// <summary>Stands where the camera of a model's picture does, whatever it hangs on.</summary>
public sealed class ZModel2RTRuntimeMove : VeltBehaviour
{
    static readonly Vector3 place = new(0, 1.5f, -3.25f);

    public ZModel2RTMono? ZModel2RTMono;

    protected override void Awake()
    {
        Transform.SetPositionAndRotation(place, Quaternion.Identity);
        Transform.LocalScale = Vector3.One;
        var scale = Transform.LossyScale;
        Transform.LocalScale = new(1 / scale.X, 1 / scale.Y, 1 / scale.Z);
    }

    protected override void Start() => ZModel2RTMono?.RTCamera = Scenode;
}
