using Orvex;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Stages;

/// <summary>Leads the player's character as a person does: with keys, and with the pointer that turns the camera.</summary>
sealed class Walker(LocalWorld world)
{
    /// <summary>How far the pointer moves for a degree.</summary>
    const float PixelsPerDegree = 4, SlowestSpeed = 1;

    /// <summary>How near he goes to a place.</summary>
    public float Reach { get; set; } = 2;

    public static ZEntity Character => ZEntityMgr.Instance.PlayerEnt!;

    public static Vector3 Place => Character.GetLocalAttrVirtualPos();

    public static EActorState State => Character.StateMachine.CurrentState;

    /// <summary>Runs or swims until it is there, or somewhere else altogether.</summary>
    public void GoTo(float x, float z, params KeyCode[] held)
    {
        KeyCode[] keys = [KeyCode.W, .. held];
        Array.ForEach(keys, key => Hold(key, true));
        var latest = Time.Now + 10 + new Vector2(x - Place.X, z - Place.Z).Length / SlowestSpeed;
        world.StepUntil(() =>
        {
            Assert.True(Time.Now < latest, $"stuck at {Place} in {State} on the way to {x}, {z}");
            var left = Left(Camera.Main!.Transform.EulerAngles.Y, x, z);
            if (MathF.Abs(left) > 1)
                Input.Push(new(InputKind.MouseMove, 0, 1, left * PixelsPerDegree, 0));
            return IsNear(x, z, Reach);
        });
        Array.ForEach(keys, key => Hold(key, false));
    }

    /// <summary>Runs towards a place, or away from it, for so long as it takes; whatever befalls him meanwhile.</summary>
    public void RunFor(float seconds, Func<Vector3> place, bool isAway, params KeyCode[] held)
    {
        KeyCode[] keys = [KeyCode.W, .. held];
        Array.ForEach(keys, key => Hold(key, true));
        world.StepUntil(() =>
        {
            var (from, to) = (Place, place());
            var left = Left(Camera.Main!.Transform.EulerAngles.Y, isAway ? 2 * from.X - to.X : to.X, isAway ? 2 * from.Z - to.Z : to.Z);
            if (MathF.Abs(left) > 1)
                Input.Push(new(InputKind.MouseMove, 0, 1, left * PixelsPerDegree, 0));
            return (seconds -= world.Frame) < 0;
        });
        Array.ForEach(keys, key => Hold(key, false));
    }

    public void Strike()
    {
        const int leftButton = 0;
        Input.Push(new(InputKind.MouseDown, 0, leftButton, 0, 0));
        Pass(0.1f);
        Input.Push(new(InputKind.MouseUp, 0, leftButton, 0, 0));
        Pass(0.2f);
    }

    /// <param name="yaw">In degrees, as <paramref name="pitch"/>, which grows downwards.</param>
    public void Look(float yaw, float pitch) => Look(yaw, pitch, PixelsPerDegree, 0);

    /// <summary>The same for a picture: the camera follows the pointer a little later, and has come to rest there.</summary>
    public void Aim(float yaw, float pitch)
    {
        const float calm = 0.3f, lag = 0.05f;
        Look(yaw, pitch, PixelsPerDegree * MathF.Min(world.Frame / lag, 1), calm);
    }

    void Look(float yaw, float pitch, float pixelsPerDegree, float calm)
    {
        var (latest, rested) = (Time.Now + 10, 0f);
        world.StepUntil(() =>
        {
            var angles = Camera.Main!.Transform.EulerAngles;
            var left = new Vector2(Mathf.DeltaAngle(angles.Y, yaw), Mathf.DeltaAngle(pitch, angles.X));
            if (left.Length < 0.1f)
                return (rested += world.Frame) > calm;
            rested = 0;
            Assert.True(Time.Now < latest, $"looks to {angles} instead of {yaw}, {pitch}");
            Input.Push(new(InputKind.MouseMove, 0, 1, left.X * pixelsPerDegree, left.Y * pixelsPerDegree));
            return false;
        });
    }

    /// <summary>Runs over the edge ahead, jumps off, and goes on under the glider until it is above a place.</summary>
    public void GlideTo(float x, float z)
    {
        Hold(KeyCode.W, true);
        world.StepUntil(() => State == EActorState.ActorStateFall);
        while (State != EActorState.ActorStateFlow)
        {
            Tap(KeyCode.Space);
            world.StepUntil(() => State is EActorState.ActorStateFall or EActorState.ActorStateFlow);
        }
        Input.Push(new(InputKind.MouseDown, 0, 0, 0, 0));
        world.StepUntil(() => State == EActorState.ActorStateGlide);
        Input.Push(new(InputKind.MouseUp, 0, 0, 0, 0));
        Hold(KeyCode.W, false);
        world.StepUntil(() =>
        {
            var left = Left(Character.GetLocalAttrVirtualRot().EulerAngles.Y, x, z);
            Hold(KeyCode.A, left < -5);
            Hold(KeyCode.D, left > 5);
            return IsNear(x, z, 20);
        });
        Hold(KeyCode.A, false);
        Hold(KeyCode.D, false);
    }

    public void Pass(float seconds) => world.StepUntil(() => (seconds -= world.Frame) < -world.Frame / 2);

    /// <summary>The same, but only the last frames are drawn: so many as what gathers over frames needs.</summary>
    public void Settle(float seconds, int drawn = 4)
    {
        world.IsBlind = true;
        Pass(seconds - drawn * world.Frame);
        world.IsBlind = false;
        Pass(drawn * world.Frame);
    }

    public void Tap(KeyCode key)
    {
        Press(0.1f, key);
        Pass(0.1f);
    }

    /// <summary>One key after the other, so many seconds apart.</summary>
    public void Press(float apart, params KeyCode[] keys)
    {
        foreach (var key in keys)
        {
            Hold(key, true);
            Pass(apart);
            Hold(key, false);
        }
    }

    /// <summary>In the middle of something on a screen.</summary>
    public void Click(Component target)
    {
        var rect = (RectTransform)target.Transform;
        var place = RectUtility.WorldToScreen(target.GetComponentInParent<Canvas>()!.Root.WorldCamera, rect.TransformPoint(rect.Rect.Center));
        foreach (var step in new[] { InputKind.MouseMove, InputKind.MouseDown, InputKind.MouseUp })
        {
            Input.Push(new(step, 0, 0, place.X, place.Y));
            Pass(0.1f);
        }
    }

    public static void Hold(KeyCode key, bool isDown) => Input.Push(key >= KeyCode.Mouse0
        ? new(isDown ? InputKind.MouseDown : InputKind.MouseUp, 0, key - KeyCode.Mouse0, 0, 0) : new(isDown ? InputKind.KeyDown : InputKind.KeyUp, 0, (int)key, 0, 0));

    /// <summary>Degrees to the right.</summary>
    static float Left(float yaw, float x, float z) => Mathf.DeltaAngle(yaw, MathF.Atan2(x - Place.X, z - Place.Z) * Mathf.Rad2Deg);

    static bool IsNear(float x, float z, float distance) =>
        SceneSwitchController.Instance.IsRunning || new Vector2(x - Place.X, z - Place.Z).Length < distance;
}
