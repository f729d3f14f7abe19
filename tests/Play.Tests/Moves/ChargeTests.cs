/*
 * Checks two sights of a charge: the ghost images left along the way and the motion blur of the
 * camera. The first test plays the skill stage itself and watches the ghosts come and go. The
 * second adds only the rush effect, once for a monster and once for the player, and samples the
 * blur volume until the effect has ended.
 */
using Halvor.Rendering;
using Orvex;
using Orvex.ZEffect;
using Orvex.ZGame;
using VeltEngine;

namespace Play.Tests.Moves;

[Collection(nameof(RunningGame))]
public class ChargeTests
{
    [Fact]
    public void Images_stay_behind_where_he_was()
    {
        const int charge = 110201;
        using var stage = new Stage().Player();
        stage.Until(() => stage.Me.Model!.Loaded);
        stage.Pass(0.2f);
        var start = stage.Me.GetAttrGoPosition();
        stage.Me.Skill!.PlaySkillStage(charge, 0, 1, default, false, default);
        stage.Until(() => stage.Me.Model!.GetZModelComp<GhostComp>()!.GhostCount > 1);
        var image = VeltObject.FindAll<ZGhost>()[0];
        // He has moved on by now, but this image has to stand where the skill began.
        Assert.InRange((image.Transform.Position - start).Length, 0, 0.1f);
        // From the soles to the hair.
        Assert.InRange(image.meshFilter!.SharedMesh!.Bounds.Size.Y, 1.4f, 2);
        stage.Until(() => stage.Me.Model!.GetZModelComp<GhostComp>()!.GhostCount == 0);
    }

    [Fact]
    public void The_world_flies_by_whoever_charges_and_nobody_else()
    {
        using var stage = new Stage().Player().Monster(5);
        Assert.True(CameraManager.Instance.CurVolume!.Profile!.TryGet<ZMotionBlurVolume>(out var blur));
        var wasBlurred = false;
        Charge(stage.Others[0]);
        // The flag is never set back, so the monster has to go first; after the player's charge
        // this check would mean nothing.
        Assert.False(wasBlurred);
        Charge(stage.Me);
        Assert.True(wasBlurred);
        Assert.False(blur!.Active);

        void Charge(ZEntity who)
        {
            var context = EffectContext.Rent("effect/rush", EEffectType.Normal, EShowInfoType.EAttack);
            (context.Position, context.DestroyTime, context.BelongUuid) = (who.GetAttrGoPosition(), 1, who.Uuid);
            var effect = ZEffectManager.Instance.AddEffect(context);
            stage.Until(() => ZEffectManager.Instance.GetEffect(effect)?.GetGo() != null);
            // The condition also takes the samples: each time it is asked it looks at the blur,
            // since nothing of it is left once the effect is gone.
            stage.Until(() =>
            {
                wasBlurred |= blur.Active && blur.intensity.Value > 0.3f;
                return ZEffectManager.Instance.GetEffect(effect) == null;
            });
        }
    }
}
