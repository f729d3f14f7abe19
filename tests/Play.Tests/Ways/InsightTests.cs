/*
 * Covers what the insight flag reveals: lights that lead towards things left to break, marks on
 * monsters, and people and a chest hidden from others. The first two tests set the flag directly
 * on the player. The last drinks a draught on a real server and opens the chest. The server
 * assembly has its own Zproto types, hence the alias: its error codes are not the client's.
 */
extern alias server;

using Orvex;
using Orvex.ZEffect;
using Orvex.ZGame;
using Orvex.ZInput;
using server::VexorServer.Keeping;
using server::VexorServer.World;
using VeltEngine;
using ZResource;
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
        // The point is 10 m away, so a radius of 20 contains the player and one of 9 does not; in
        // that case no light may show.
        guide.PointsOf(scene).Add(new(3, radius, feet + Vector3.Right * 10));
        guide.OnEnterScene(scene);
        stage.Pass(1);
        Assert.All(guide.effects_, effect => Assert.Equal(0, effect.Id));

        stage.Me.SetAttr(EAttrType.AttrInsightFlag, 1);
        // Collects for 12 seconds of game time instead of stopping at the first light, so that one
        // too many is noticed as well.
        var (shown, end) = ("", Time.NowDouble + 12);
        stage.Until(() =>
        {
            for (var i = 0; i < guide.effects_.Length; i++)
                if (guide.effects_[i].Shown is { ActiveSelf: true } light)
                {
                    // Seen from the feet, each light lies within 60 degrees of the direction to
                    // the point, as cos 60 = 0.5.
                    Assert.InRange((light.Transform.Position - feet).Normalized.X, 0.5f, 1);
                    // A light stays on for many frames, so its index is added only when it
                    // changes: 0, 0, 1, 1, 2 becomes "012".
                    if (!shown.EndsWith($"{i}"))
                        shown += i;
                }
            return Time.NowDouble > end;
        });
        Assert.Equal(seen, shown);
    }

    /// <summary>The fox has something to show, the troll has not.</summary>
    [Fact]
    public void Insight_shows_what_else_there_is_to_see_of_a_monster()
    {
        const int troll = 1, fox = 2;
        using var stage = new Stage().Player().Monster(troll).Monster(fox);
        stage.Until(() => stage.Others.All(other => other.Model!.Loaded));
        foreach (var insight in new[] { 1, 0, 2, 0 })
        {
            stage.Me.SetAttr(EAttrType.AttrInsightFlag, insight);
            stage.Frames(5);
            // One mark is expected for any flag above 0, since only the fox has one; the value 2
            // must not add a second, and 0 removes it.
            Assert.Equal(Math.Min(insight, 1), ZEffectManager.Instance.EffectDict!.Values.Count(effect => effect.Context!.BindTrans == "ep_root_eff_point"));
        }
    }

    [Fact]
    public void A_draught_shows_people_and_a_chest_that_only_insight_opens()
    {
        const int draught = 1037, sapphire = 1032, number = 4, open = 4, bag = 1;
        using var stage = new Stage(withServer: true).Player();
        var (player, chest) = (stage.Account!, EntityUuid.OfEntity(EEntityType.EntCollection, number));
        var gem = player.Data.ItemPackage.Packages[bag].Items[sapphire];
        player.Teleport(new(447.4f, 43.2f, 450, 60));
        stage.Until(() => !SceneSwitchController.Instance.IsRunning && (stage.Me.GetLocalAttrVirtualPos() - new Vector3(447.4f, 43, 450)).Length < 1);
        stage.Pass(0.5f);
        // He stands near the chest and time has passed, so it is missing for lack of insight, not
        // because it is still loading.
        Assert.Null(ZEntityMgr.Instance.GetEntity(chest));

        player.Consume(draught);
        // The chest must exist, offer its action, and input for interacting must be free again
        // after the drink; otherwise the key press below would be lost.
        stage.Until(() => ZEntityMgr.Instance.GetEntity(chest) != null && ZInteractionMgr.Instance.CheckInteractionUI(chest, open) && !ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Interact));
        Assert.Contains(ZEffectManager.Instance.EffectDict!.Values, effect => effect.Context is { BindTrans: "root_point" } light && light.Addr == ResourceManager.GetAddressRealHash("effect/insight"));
        // gem is the live item in the server's bag, so its count is copied before the chest is
        // opened.
        var before = gem.Count;
        PlayerInputController.Instance.Interact();
        stage.Until(() => ZEntityMgr.Instance.GetEntity(chest) == null);
        Assert.Equal(before + 1, gem.Count);

        // Once for each character, however often the server and he come back.
        Assert.Equal(server::Zproto.EErrorCode.ErrSuccess, Open(null));
        // Rebuilt from what was kept of the first player, who has opened the chest, so the server
        // refuses; with nothing kept it succeeds.
        Assert.Equal(server::Zproto.EErrorCode.ErrInternal, Open(player.Keep()));

        // Puts a new character in the same place, gives him the draught, as the chest needs
        // insight, and tries to open it. He is removed from the scene so that the next call can
        // add another.
        server::Zproto.EErrorCode Open(KeptCharacter? kept)
        {
            var next = new Player("next", "next", 77, player.Scene, kept);
            next.Teleport(player.Place);
            next.IsInScene = true;
            Assert.Equal(server::Zlife.ConsumeResult.Consumed, next.Consume(draught).Result);
            var result = next.BeginUse(chest, open);
            next.Scene.Remove(next);
            return result;
        }
    }
}
