namespace Orvex.ZGame;

/// <summary>Says whose views count when it is decided which bodies need a pose.</summary>
public sealed class AnimationCullingConfig : Behaviour
{
    /// <summary>Without one, all are posed.</summary>
    public static AnimationCullingConfig? Instance { get; set; }

    public List<Camera> cullingCameras { get; } = [];

    /// <summary>Who stands outside of a view may cast a shadow into it.</summary>
    public List<Light> shadowCastingLights { get; } = [];
}
