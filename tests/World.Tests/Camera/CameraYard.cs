/*
 * Sets up the game's camera on a test yard and drives it frame by frame. The constructor places
 * the player and prepares the scene configuration and files before the camera is initialised, then
 * gives it something to follow. Tests set Follow and call Go, which moves that point, sends the
 * input events and updates the camera; Meet and Put add other entities to the view.
 */
using DAraz;
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;
using World.Tests.Movement;
using World.Tests.Physics;
using Zproto;
using ZResource;

namespace World.Tests.Cameras;

/// <summary>The game's own camera with its templates on a yard. What it follows goes where the test says.</summary>
sealed class CameraYard : IDisposable
{
    const float DegreesPerPixel = 0.18f;

    readonly PlayerYard players = new();
    float time;

    public CameraYard(params ReadOnlySpan<(Vector3 Middle, Vector3 Size)> blocks)
    {
        foreach (var (middle, size) in blocks)
            players.Yard.Block(middle, size);
        SceneConfigMgr.Instance.Init();
        SceneConfigMgr.Instance.InitAsync();
        players.Place(new(0, Yard.Ground, 0));
        GameFiles.Source = new LoadedFiles();
        players.Finish(Camera.InitAsync());
        Camera.InitAimAndFollow();
        Follow = _ => new(0, Yard.Ground + 1.3f, 0);
    }

    public static CameraManager Camera => CameraManager.Instance;

    public PlayerEnt Player => players.Player;

    /// <summary>
    /// Frames go on running while the asset loads, and the result is read only once the task is
    /// complete.
    /// </summary>
    public T Load<T>(string address) where T : VeltObject
    {
        var asset = ZResLoader.Instance.LoadAssetAsync<T>(address, ZCancelSource.NeverCancelToken).AsTask();
        players.Until(() => asset.IsCompleted);
        return asset.Result!;
    }

    public static Transform Eye => Camera.MainCamTrans!;

    public static CameraStateMachine Machine => Camera.Machine!;

    /// <summary>Where the followed point is after some seconds.</summary>
    public Func<float, Vector3> Follow { get; set; }

    /// <param name="turn">degrees a second</param>
    /// <param name="zoom">notches, at the beginning</param>
    public void Go(float seconds, int framesPerSecond, float turn = 0, float zoom = 0, Action? afterFrame = null)
    {
        // The wheel turns once, before the first frame, while turning is spread over all of them.
        if (zoom != 0)
            ZWorld.Instance.FireWorldEvent(EEventLocalType.CameraMouseWheel, zoom);
        var frame = 1f / framesPerSecond;
        for (var i = 0; i < MathF.Round(seconds * framesPerSecond); i++)
        {
            // The world steps first, then the followed point moves and the turn is sent, so that
            // LateUpdate sees this frame's values. The time carries on from one Go to the next. A
            // turn of 90 degrees a second at 60 frames sends 90 / 0.18 / 60, about 8.3 pixels a
            // frame.
            players.Step(frame);
            Machine.CmFreeLook!.Follow!.Position = Follow(time += frame);
            if (turn != 0)
                ZWorld.Instance.FireWorldEvent(EEventLocalType.CameraViewRot, new Vector2(turn / DegreesPerPixel * frame, 0));
            Camera.LateUpdate(frame);
            afterFrame?.Invoke();
        }
    }

    /// <summary>Somebody with a body of his own, from the tables of the game.</summary>
    public T Meet<T>(EEntityType type) where T : ZEntity
    {
        var entity = Scene.Add<T>(type, 1, 1);
        players.Until(() =>
        {
            ZModelLodManager.Instance.Update(0.1f);
            return entity.Model!.Loaded;
        });
        // In the game a system hands the layer on.
        entity.Model!.ModelGoComp!.Layer = entity.Model.GetAttrGoLayer();
        return entity;
    }

    /// <summary>
    /// Moves the entity's position and its visible body together, so that the two do not disagree.
    /// </summary>
    public static void Put(ZEntity entity, Vector3 feet)
    {
        entity.SetLocalAttrVirtualPos(feet);
        entity.Model!.ModelGoComp!.Position = feet;
    }

    /// <summary>
    /// The camera is taken down first, while the yard and its player still exist.
    /// </summary>
    public void Dispose()
    {
        Camera.UnInit();
        players.Dispose();
        SceneConfigMgr.Instance.UnInit();
    }
}
