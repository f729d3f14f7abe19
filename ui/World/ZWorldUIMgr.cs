/*
 * Builds a world-space canvas in Init and destroys it in UnInit; in between, LateUpdate carries it
 * along in front of the main camera. The root is null outside that span, and the setters for
 * position and rotation then do nothing. SetCanvasRoot hangs another transform below the canvas
 * and resets its local pose.
 */
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>A canvas that stands in the world, always before the main camera.</summary>
public sealed class ZWorldUIMgr : ZSingleton<ZWorldUIMgr>, ILifecycle, ILateUpdate
{
    const string Name = "WorldUICanvas";
    const float Distance = 20, UnitsPerPixel = 0.01f;

    static readonly Vector2 usualSize = new(1920, 1080);

    Scenode? worldUIRoot;
    Canvas? canvas;

    /// <summary>For scripts, which place the canvas by themselves.</summary>
    public Vector3 offset { get; set; }

    /// <inheritdoc cref="offset"/>
    public Quaternion offsetRot { get; set; } = Quaternion.Identity;

    public void Init()
    {
        worldUIRoot = new Scenode(Name);
        VeltObject.DontDestroyOnLoad(worldUIRoot);
        canvas = worldUIRoot.AddComponent<Canvas>();
        worldUIRoot.AddComponent<CanvasScaler>();
        worldUIRoot.AddComponent<GraphicRaycaster>();
        (canvas.AdditionalChannels, canvas.RenderMode) = (ShaderChannels.Uv1, RenderMode.WorldSpace);
        // Read after the canvas was added, as the cast needs a RectTransform by then.
        var rect = (RectTransform)worldUIRoot.Transform;
        // With the usual size and 0.01 units per pixel the canvas measures 19.2 by 10.8 world
        // units. The design size is read only here, so a later change to it does not reach the
        // canvas.
        rect.SizeDelta = ZUiRoot.Instance?.ScreenDesignSize ?? usualSize;
        (rect.Position, rect.LocalScale, worldUIRoot.Layer) = (default, Vector3.One * UnitsPerPixel, ZLayerUtils.LAYER_UNREALSCENE);
    }

    public void UnInit()
    {
        if (worldUIRoot)
            VeltObject.Destroy(worldUIRoot!);
        (worldUIRoot, canvas) = (null, null);
    }

    /// <summary>Whichever main camera there is now also says where the pointer is.</summary>
    public void LateUpdate(float deltaTime)
    {
        // Without a live camera the canvas stays where it last was and keeps its last WorldCamera.
        if (!worldUIRoot || !CameraManager.IsInitialized || CameraManager.Instance.MainCamera is not { } camera || !camera)
            return;
        canvas!.WorldCamera = camera;
        SetCanvasRootPos(camera.Transform.Position + camera.Transform.Forward * Distance);
        SetCanvasRootRot(camera.Transform.Rotation);
    }

    public void SetCanvasRootPos(Vector3 position) => worldUIRoot?.Transform.Position = position;

    public void SetCanvasRootRot(Quaternion rotation) => worldUIRoot?.Transform.Rotation = rotation;

    public void SetCanvasRoot(Transform transform)
    {
        transform.SetParent(worldUIRoot?.Transform);
        // Reset after SetParent, since local values count from the new parent; a local scale of
        // one leaves the canvas's 0.01 in force.
        transform.SetLocalPositionAndRotation(default, Quaternion.Identity);
        transform.LocalScale = Vector3.One;
        ZLayerUtils.SetLayerRecursive(transform, ZLayerUtils.LAYER_UNREALSCENE, false);
    }
}
