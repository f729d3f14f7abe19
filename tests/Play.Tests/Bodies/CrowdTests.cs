using Orvex;
using Orvex.ZAnim;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Play.Tests.Bodies;

/// <summary>Bodies that are drawn together do what those of the scene do.</summary>
[Collection(nameof(RunningGame))]
public sealed class CrowdTests : IDisposable
{
    const int Woman = 100004, Wolf = 20001;
    const float Millimetre = 0.001f;

    static readonly string[] bones = ["Hip_J", "Head_J", "L_Hand_J", "R_Hand_J", "L_Foot_J", "R_Foot_J", "dp_head_point"];

    readonly Stage stage = new Stage().Player();
    readonly List<ZModel> models = [];

    public void Dispose()
    {
        models.ForEach(ZModelManager.Instance.RecycleModel);
        stage.Dispose();
    }

    [Fact]
    public void All_their_bones_are_in_the_same_places_in_every_state()
    {
        var (scene, crowd) = (Make(Woman, EModelCreator.Normal), Make(Woman, EModelCreator.ECS));
        foreach (var state in (ReadOnlySpan<EAnimBase>)[EAnimBase.EIdle, EAnimBase.EWalk, EAnimBase.ERun, EAnimBase.EJump, EAnimBase.ERot])
            foreach (var time in (ReadOnlySpan<float>)[0.1f, 0.37f])
            {
                foreach (var model in models)
                {
                    model.AnimComp!.SetPersistTime(-1);
                    model.AnimComp.PlayBaseState(state, 0, new(0.3f, 0), -1, false, -1);
                    model.AnimComp.SetPersistTime(time);
                }
                stage.Pass(0.1f);
                foreach (var bone in bones)
                    Assert.True((PlaceOf(scene, bone) - PlaceOf(crowd, bone)).Length < Millimetre, $"{state} at {time}: {bone} is at {PlaceOf(crowd, bone)} instead of {PlaceOf(scene, bone)}");
            }
    }

    ZModel Make(int id, EModelCreator creator)
    {
        var model = ZModelManager.Instance.GenerateModel(id, creatorType: creator, preCreateFunc: made => made.SetAttrGoPosition(stage.Me.GetLocalAttrVirtualPos()))!;
        models.Add(model);
        stage.Until(() => model.Loaded);
        return model;
    }

    static Vector3 PlaceOf(ZModel model, string bone)
    {
        BoneTransformBinder binder = default;
        model.ModelGoComp!.TryBindTransform(bone, ref binder);
        var place = binder.Position;
        binder.Unbind();
        return place;
    }
}
