using Orvex.ZGame;
using Orvex;
using VeltEngine;
using Zproto;

namespace Play.Tests.Ways;

[Collection(nameof(RunningGame))]
public sealed class InsightTests
{
    /// <summary>The point lies 10 m to the right. Whoever is within 3 m of it only looks around.</summary>
    [Theory]
    [InlineData(20, "012")]
    [InlineData(9, "")]
    public void Insight_leads_to_what_is_left_to_break(float radius, string seen)
    {
        using var stage = new Stage().Player();
        var guide = stage.Me.GetComponent<PivotGuideComp>()!;
        var scene = SceneMgr.Instance.SceneId;
        var feet = stage.Me.GetLocalAttrVirtualPos();
        guide.PointsOf(scene).Add(new(3, radius, feet + Vector3.Right * 10));
        guide.OnEnterScene(scene);
        stage.Pass(1);
        Assert.All(guide.effects_, effect => Assert.Equal(0, effect.Id));

        stage.Me.SetAttr(EAttrType.AttrInsightFlag, 1);
        var (shown, end) = ("", Time.NowDouble + 12);
        stage.Until(() =>
        {
            for (var i = 0; i < guide.effects_.Length; i++)
                if (guide.effects_[i].Shown is { ActiveSelf: true } light)
                {
                    Assert.InRange((light.Transform.Position - feet).Normalized.X, 0.5f, 1);
                    if (!shown.EndsWith($"{i}"))
                        shown += i;
                }
            return Time.NowDouble > end;
        });
        Assert.Equal(seen, shown);
    }
}
