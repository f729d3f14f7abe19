using Client.Tests;
using Data.Tests;
using Engine.Tests;
using Orvex;
using Orvex.Core;
using Orvex.Hud;
using Orvex.Utility;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using Tiderun;
using VeltEngine;
using Zproto;

namespace Screen.Tests;

public sealed partial class RoadTests
{
    /// <summary>People with their names walk about; one speaks, and one is hit.</summary>
    [Fact]
    public void Through_a_crowd()
    {
        QualityGradeSetting.QualityGrade = EQualityGrade.EHigh;
        Application.LogReceivedThreaded += (kind, text, _) => File.AppendAllText("/tmp/heads.log", kind + " " + text + "\n");
        var errors = LoggedErrors.During(() =>
        {
            using var world = new LocalWorld(new() { Visitors = 40, Clock = new SteppedClock(new(2027, 1, 1, 0, 18, 0, TimeSpan.Zero)) }) { Frame = 0.05f };
            var player = world.SignIn("ann");
            var walker = new Walker(world);
            world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
            VeltEngine.Screen.SetResolution(1280, 720, false);
            world.StepUntil(() => Orvex.Streaming.StreamingManager.Instance.Ready);
            walker.Pass(1);
            world.StepUntil(() => ZEntityMgr.Instance.CharIdList.Count(id => ZEntityMgr.Instance.GetEntity(ZEntity.CharIdToUuid(id)) is { Model.Loaded: true }) > 10);
            var others = ZEntityMgr.Instance.CharIdList.Select(id => ZEntityMgr.Instance.GetEntity(ZEntity.CharIdToUuid(id))!).ToArray();
            var near = others.OrderBy(o => (o.GetLocalAttrVirtualPos() - ZEntityMgr.Instance.PlayerEnt!.GetLocalAttrVirtualPos()).SquaredLength).Take(6).ToArray();
            var way = near[0].GetLocalAttrVirtualPos() + near[1].GetLocalAttrVirtualPos() + near[2].GetLocalAttrVirtualPos() - 3 * Walker.Place;
            walker.Look(MathF.Atan2(way.X, way.Z) * 180 / MathF.PI, 8);
            Save("crowd");
            foreach (var one in near)
                LuaAsyncBridge.SetHudCharTalk(one.Uuid, "Good morning! Have you seen the golem by the old mill? It is larger than it was yesterday.");
            foreach (var one in near)
            {
                var blow = new HudEventDamageData();
                blow.Init(1234, false, EDamageType.Normal, one == near[0] ? 1 : 0, EDamageSource.EDamageSourceSkill, EDamageMode.DamagePhysical, default, EDamageHudType.ECommon, true, 1, 0, 0, 1, 1, default, false);
                GlobalBroker.GetPublisher<HudDamageEvent>().Publish(new(one, blow));
            }
            walker.Pass(0.3f);
            Save("speech");
            File.WriteAllText("/tmp/heads.txt", $"{HudMgr.Instance.IsEnabled} {GameContext.IsGameEntered} {HudRenderPass.IsRuntimeActive} mat {HudMgr.Instance.Mat} font {HudMgr.Instance.HudFont} cam {HudMgr.Instance.GetHudMainCamera()} elements {HudRenderMgr.Instance.ElementCount} quads {HudRenderMgr.Instance.Picture!.Quads.Length} titles {HudTitleRender.Instance.Count} me {Walker.Place}\n"
                + string.Join('\n', HudRenderMgr.Instance.Picture!.Quads.ToArray().Where(q => q.VecLd != q.VecRu).Take(14).Select(q => $"{q.VecLu} {q.VecRd} uv {q.UvLu} {q.UvRd} {q.ClrLu} off {q.Offset} src {q.Source}")) + "\n"
                + string.Join('\n', HudRenderMgr.Instance.Picture!.Places.ToArray().Select(q => $"{q.Position} a {q.Alpha} {q.Move} {q.Scale}")) + "\n"
                + string.Join('\n', near.Select(n => $"{n.GetAttr<string>(EAttrType.AttrName)} {n.GetLocalAttrVirtualPos()} {n.Model?.Loaded} {n.Model?.GetZModelComp<HudComp>()?.IsHudLoaded} {n.Model?.GetZModelComp<HudComp>()?.GetHudPos()} hidden {n.Model?.GetAttr<int>(EAttrModelType.EHudTitleSwitchMask)}")));
        });
        Assert.True(errors.Length == 0, string.Join('\n', errors));

        static void Save(string name) => File.WriteAllBytes($"/tmp/heads_{name}.png", ImageCodec.Png(StoredPicture.Read(FrameTarget.Texture)));
    }
}
