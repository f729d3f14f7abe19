using DAraz.Interface;
using VeltEngine;
using ZResource;

namespace Orvex.Scene;

/// <summary>Lets the fog over low ground go along with the camera.</summary>
public sealed class HeightFogController : VeltBehaviour, ILifecycle
{
    public Scenode?[] HeightFog = [];

    public void Init()
    {
        if (Camera.Main is { } camera && camera)
            Follow(camera.Transform);
    }

    public void UnInit()
    {
        if (!ResourceManager.Termination)
            Follow(Transform);
    }

    protected override void OnEnable() => Init();

    // Before it is destroyed, so that the fog goes with it.
    protected override void OnDisable() => UnInit();

    void Follow(Transform parent)
    {
        foreach (var fog in HeightFog)
            if (fog)
            {
                // It lies round the camera as it lay round this object.
                var offset = fog!.Transform.LocalPosition;
                fog.Transform.SetParent(parent, true);
                fog.Transform.LocalPosition = offset;
            }
    }
}
