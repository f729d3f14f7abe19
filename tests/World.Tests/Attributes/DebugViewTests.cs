/*
 * Checks that the debug view of an entity shows a ball at its virtual position and takes it away
 * again. The balls are looked up by name among the roots of the active scene, not below the view's
 * node.
 */
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace World.Tests;

public sealed class DebugViewTests : IDisposable
{
    readonly Scene scene = new();

    public void Dispose() => scene.Dispose();

    [Fact]
    public void Balls_follow_the_attributes_that_developers_look_at_and_go_with_the_view()
    {
        var npc = Scene.Add<NpcEnt>(EEntityType.EntNpc, 1);
        npc.SetLocalAttrVirtualPos(new(1, 2, 3));
        var node = new Scenode("npc");
        var view = node.AddComponent<ZAttrDebuger>();
        (view.entity, view.IsDebugVPos) = (npc, true);
        view.CreateDebugGo();
        // Called twice on purpose: a ball left over from either call would still be found once the
        // node is destroyed.
        view.CreateDebugGo();
        EngineHost.Step(0.1f);
        Assert.Equal(new(1, 2, 3), Ball("[debug npc_VPos]")!.Transform.Position);
        Assert.NotNull(Ball("[debug npc]"));
        Assert.Null(Ball("[debug npc_GoPos]"));

        VeltObject.Destroy(node);
        EngineHost.Step(0.1f);
        Assert.Null(Ball("[debug npc_VPos]"));

        static Scenode? Ball(string name) => SceneManager.ActiveScene.Roots.FirstOrDefault(root => root.Name == name);
    }
}
