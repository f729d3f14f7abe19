/*
 * Checks by the share of violet pixels in the last frame that smoke is drawn where it should be
 * seen and hidden where the ground covers it. Smoke starts an effect and colours it, Violet
 * measures the frame. A frame with a main camera must have been drawn before, because the usual
 * share is taken first and later shares are compared with it.
 */
using Orvex;
using Orvex.Utility;
using Orvex.ZEffect;
using Orvex.ZGame;
using VeltEngine;

namespace Grade.Tests;

public sealed partial class GradeTests
{
    /// <summary>Smoke of a colour that the land has not: it is seen before the camera, on a monster too, and not through the ground.</summary>
    static void EffectsShow(LocalWorld world, Walker walker)
    {
        // The gap between the two keeps a trace of smoke from passing as either: with a usual
        // share of 0.01, smoke is seen above 0.03 and gone below 0.015.
        const double seen = 0.02, unseen = 0.005;
        var camera = Camera.Main!.Transform;
        var ahead = camera.Position + camera.Forward * 6;
        var usual = Violet();
        foreach (var layer in new[] { ZLayerUtils.LAYER_FX, ZLayerUtils.LAYER_MONSTER })
        {
            var smoke = Smoke(ahead, layer);
            walker.Settle(0.5f, drawn: 1);
            world.StepUntil(() => Violet() > usual + seen);
            ZEffectManager.Instance.RemoveEffect(smoke);
            // Waits until the old smoke has cleared, or the next layer would be judged by it.
            world.StepUntil(() => Violet() < usual + unseen);
        }
        var hidden = Smoke(ahead + Vector3.Down * 15, ZLayerUtils.LAYER_FX);
        // There must be particles first; otherwise nothing violet would prove only that nothing
        // had come out yet.
        world.StepUntil(() => SystemOf(hidden)!.ParticleCount > 10);
        Assert.InRange(Violet(), 0, usual + unseen);
        ZEffectManager.Instance.RemoveEffect(hidden);

        long Smoke(Vector3 place, int layer)
        {
            var context = EffectContext.Rent("effect/smoke", EEffectType.Normal, EShowInfoType.EAttack);
            (context.Position, context.Layer, context.DestroyTime, context.BelongUuid) = (place, layer, -1, ZEntityMgr.Instance.PlayerUuid);
            var uid = ZEffectManager.Instance.AddEffect(context);
            // The effect's object appears some frames after it is asked for, and only then can its
            // particles be coloured.
            world.StepUntil(() => SystemOf(uid) != null);
            var system = SystemOf(uid)!;
            (system.Looping, system.Rate, system.Color) = (true, 30, new(1, 0, 1, 1));
            return uid;
        }

        static ParticleSystem? SystemOf(long uid) => ZEffectManager.Instance.GetEffect(uid)?.GetGo()?.GetComponentInChildren<ParticleSystem>();
    }

    /// <summary>The share of the last frame that is clearly redder and bluer than green.</summary>
    static double Violet()
    {
        // Magenta (255, 0, 255) gives 255 and counts; grey gives 0, and a purplish (120, 90, 140)
        // gives 30 and does not.
        var pixels = Engine.Tests.StoredPicture.Read(FrameTarget.Texture).GetPixels<Color32>();
        var violet = 0;
        foreach (var pixel in pixels)
            if (Math.Min(pixel.R, pixel.B) - pixel.G > 40)
                violet++;
        return (double)violet / pixels.Length;
    }
}
