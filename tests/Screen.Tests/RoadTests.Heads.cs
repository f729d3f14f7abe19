extern alias server;

using Client.Tests;
using Data.Tests;
using Engine.Tests;
using Orvex;
using Orvex.Hud;
using Orvex.Utility;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using server::VexorServer.Fights;
using server::VexorServer.World;
using VeltEngine;
using Zproto;

namespace Screen.Tests;

public sealed partial class RoadTests
{
    const int Wolf = 40;

    /// <summary>Names in a crowd, speech over who speaks, and a bar over a wolf that is hurt. A talk hides all of it.</summary>
    [Fact]
    public void Through_a_crowd_and_a_fight()
    {
        QualityGradeSetting.QualityGrade = EQualityGrade.EHigh;
        VeltEngine.Screen.SetResolution(1280, 720, false);
        using var world = new LocalWorld(new() { Visitors = 40, Clock = new SteppedClock(new(2027, 1, 1, 0, 18, 0, TimeSpan.Zero)) }) { Frame = 0.05f };
        world.OnFrame = ZServerTime.Instance.ForceSyncServerTime;
        var player = world.SignIn("ann");
        var walker = new Walker(world);
        world.StepUntil(() => player.IsInScene && !StageMgr.Instance.IsLoading && Near().Length > 10);
        var near = Near();
        var way = near[0].GetLocalAttrVirtualPos() + near[1].GetLocalAttrVirtualPos() + near[2].GetLocalAttrVirtualPos() - 3 * Walker.Place;
        walker.Look(MathF.Atan2(way.X, way.Z) * 180 / MathF.PI, 8);
        walker.Pass(0.3f);
        Save("crowd");
        LuaAsyncBridge.SetHudCharTalk(near[0].Uuid, "Good morning! Have you seen the golem by the old mill?");
        walker.Pass(0.3f);
        Save("speech");

        var wolf = player.Scene.Actors.OfType<Fighter>().Single(one => one is not Player && one.Id == Wolf);
        player.Teleport(wolf.Place with { X = wolf.Place.X + 2.5f, Dir = 270 });
        world.StepUntil(() => ZEntityMgr.Instance.GetEntity(wolf.Uuid)?.Model?.AnimComp is { IsLoadedCompleted: true } && !StageMgr.Instance.IsLoading);
        var frame = 0;
        var shown = 0;
        walker.Look(270, 12);
        world.StepUntil(() =>
        {
            if (frame++ % 10 == 0)
                Input.Push(new(frame % 20 == 1 ? InputKind.MouseDown : InputKind.MouseUp, 0, 0, 0, 0));
            if (frame % 8 == 0 && HudNumberRender.Instance.Count > 0 && shown < 6)
                Save($"fight{shown++}");
            return wolf.IsDead || frame > 1500;
        });
        Save("dead");

        static ZEntity[] Near() => [.. ZEntityMgr.Instance.CharIdList.Select(id => ZEntityMgr.Instance.GetEntity(ZEntity.CharIdToUuid(id))!)
            .Where(other => other is { IsPlayer: false, Model.Loaded: true }).OrderBy(other => (other.GetLocalAttrVirtualPos() - Walker.Place).SquaredLength)];

        static void Save(string name) => File.WriteAllBytes($"/tmp/heads_{name}.png", ImageCodec.Png(StoredPicture.Read(FrameTarget.Texture)));
    }
}
