using Orvex.Utility;
using Orvex.ZAnim;
using VeltEngine;

namespace World.Tests.Physics;

/// <summary>A character that walks on the ground and falls or slides where there is none to stand on, as players do.</summary>
sealed class Pedestrian : IDisposable
{
    public const float Radius = 0.3f, Height = 1.7f, Skin = 0.01f, Gravity = 20, FastestFall = 40;

    float fallSpeed;

    public Pedestrian()
    {
        Body = new Scenode("walker") { Layer = ZLayerUtils.LAYER_CONTROLLER }.AddComponent<ZCharController>();
        (Body.Radius, Body.Height, Body.SkinWidth, Body.StepOffset, Body.SlopeLimit) = (Radius, Height, Skin, 0.3f, 50);
    }

    public ZCharController Body { get; }

    public void Place(Vector3 feet)
    {
        Body.Position = feet + Vector3.Up * Skin;
        fallSpeed = 0;
    }

    public void Walk(Vector3 velocity, float seconds, int framesPerSecond, Action? afterFrame = null)
    {
        for (var i = 0; i < seconds * framesPerSecond; i++)
        {
            var dt = 1f / framesPerSecond;
            Body.CheckForUpdate();
            Body.IsInWalkMode = Body.IsGrounded && !Body.IsSlipped;
            fallSpeed = Body.IsInWalkMode ? 0 : MathF.Min(fallSpeed + Gravity * dt, FastestFall);
            var before = Body.Position.Y;
            Body.Move((velocity - Vector3.Up * fallSpeed) * dt, true);

            // Who lies between steep walls does not fall, so he gathers no speed and can climb out.
            fallSpeed = Math.Clamp((before - Body.Position.Y) / dt, 0, fallSpeed);
            afterFrame?.Invoke();
        }
    }

    public void Dispose() => VeltObject.Destroy(Body.Scenode);
}
