using Halvor.Rendering;
using Orvex;
using Orvex.ZEffect;
using Orvex.ZGame;

namespace Play.Tests.Moves;

[Collection(nameof(RunningGame))]
public class ChargeTests
{
    [Fact]
    public void The_world_flies_by_whoever_charges_and_nobody_else()
    {
        using var stage = new Stage().Player().Monster(5);
        Assert.True(CameraManager.Instance.CurVolume!.Profile!.TryGet<ZMotionBlurVolume>(out var blur));
        var wasBlurred = false;
        Charge(stage.Others[0]);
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
            stage.Until(() =>
            {
                wasBlurred |= blur.Active && blur.intensity.Value > 0.3f;
                return ZEffectManager.Instance.GetEffect(effect) == null;
            });
        }
    }
}
