using VeltEngine;

namespace Orvex.ZGame;

// Bodies of the crowd are posed only where the main camera sees them, or the shadows that they cast.
partial class CameraManager
{
    AnimationCullingConfig? animationCullingConfig_;

    void InitECSAnimationCullingConfig()
    {
        animationCullingConfig_ = cameraRoot_!.AddComponent<AnimationCullingConfig>();
        animationCullingConfig_.cullingCameras.Add(MainCamera!);
        AnimationCullingConfig.Instance = animationCullingConfig_;
    }

    void UnintECSAnimationCullingConfig()
    {
        AnimationCullingConfig.Instance = null;
        VeltObject.Destroy(animationCullingConfig_);
        animationCullingConfig_ = null;
    }

    /// <summary>Each land has its own.</summary>
    void FollowSun()
    {
        var (lights, sun) = (animationCullingConfig_!.shadowCastingLights, RenderSettings.Sun);
        if (lights.Count > 0 && lights[0] == sun)
            return;
        lights.Clear();
        if (sun is not null)
            lights.Add(sun);
    }
}
