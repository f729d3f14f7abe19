using VeltEngine.Camrig;

namespace Orvex.ZGame.Timeline;

/// <summary>Whom the camera of a shot follows, and whom it looks at.</summary>
[Serializable]
public sealed class ExtraBindingCamera : ExtraBindingItem
{
    /// <summary>The name for no actor at all.</summary>
    public const string Nobody = "非演员";

    public CamrigShot? BindingKey;
    public CamrigCameraBase? CamrigCamera;

    /// <summary>The player himself, not who plays him.</summary>
    public bool GetRuntimePlayer;

    public string FollowModel = Nobody, LookAtModel = Nobody;
    public string? FollowMount, LookAtMount;
}
