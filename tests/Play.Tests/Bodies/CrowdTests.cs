/*
 * Sets a body made with EModelCreator.Normal beside one made with EModelCreator.ECS and compares
 * bones, faces, carried things and swinging coats; other tests look at the crowd body alone. Make
 * places each body at the same spot, so that world positions can be compared directly, and adds it
 * to the shared list of models. Freeze, the loops of the tests and Dispose work on that list, so a
 * body made elsewhere would be neither posed nor recycled. AssertAlike lets time pass until the
 * bones agree or its tries are used up.
 */
using Orvex;
using Orvex.ZAnim;
using Orvex.ZGame;
using VeltEngine;

namespace Play.Tests.Bodies;

/// <summary>Bodies that are drawn together do what those of the scene do.</summary>
[Collection(nameof(RunningGame))]
public sealed class CrowdTests : IDisposable
{
    const int Woman = 100004, Gardener = 7, Wolf = 20, Troll = 6;
    const float Millimetre = 0.001f;

    static readonly string[] bones = ["Hip_J", "Head_J", "L_Hand_J", "R_Hand_J", "L_Foot_J", "R_Foot_J", "dp_head_point"];

    readonly Stage stage = new Stage().Player();
    readonly List<ZModel> models = [];

    public void Dispose()
    {
        // The models go back while the stage still stands; it is disposed of only afterwards.
        models.ForEach(ZModelManager.Instance.RecycleModel);
        stage.Dispose();
    }

    [Theory]
    [InlineData(Woman)]
    [InlineData(Gardener)]
    [InlineData(Wolf)]
    [InlineData(Troll)]
    public void All_their_bones_are_in_the_same_places_in_every_state(int id)
    {
        var (scene, crowd) = (Make(id, EModelCreator.Normal), Make(id, EModelCreator.ECS));
        var all = SteadyBones(((ModelGoComp)scene.ModelGoComp!).UGo!, (ECSZModelScenode)crowd.ModelGoComp!.ModelScenode!);
        // The listed bones must have survived the filter of SteadyBones, or the comparison could
        // pass with hardly anything to compare.
        Assert.Superset(new HashSet<string>(bones), new HashSet<string>(all));
        // States which the scene body lacks are left out, so the list differs from one kind of
        // body to another.
        foreach (var state in Enum.GetValues<EAnimBase>().Where(scene.AnimComp!.Has))
            // A round of several clips at once takes the crowd a little longer or shorter.
            foreach (var time in state is EAnimBase.EAnimSelfPhoto or EAnimBase.EFishingControl or EAnimBase.EMultiAction or EAnimBase.EDodge ? (ReadOnlySpan<float>)[0] : [0.1f, 0.37f])
            {
                Freeze(state, time);
                AssertAlike($"{state} at {time}", all, ((ModelGoComp)scene.ModelGoComp!).Body!, crowd.ModelGoComp!);
            }
    }

    [Fact]
    public void Short_people_act_with_their_arms_alike()
    {
        var (scene, crowd) = (Make(Woman, EModelCreator.Normal), Make(Woman, EModelCreator.ECS));
        // Both bodies get the same height, and they keep it for all three states of the legs.
        models.ForEach(model => model.SetAttr(EAttrModelType.EModelPinchHeight, 0.2f));
        foreach (var legs in (ReadOnlySpan<EAnimBase>)[EAnimBase.EIdle, EAnimBase.ERun, EAnimBase.ESitLoop])
        {
            Freeze(legs, 0.1f);
            models.ForEach(model => model.AnimComp!.PlayUpperState(EAnimUpper.EBehit, -1, default, 0, true, -1));
            AssertAlike($"{legs}", bones, ((ModelGoComp)scene.ModelGoComp!).Body!, crowd.ModelGoComp!);
        }
    }

    [Fact]
    public void Their_faces_say_the_same()
    {
        const string face = "as_f_emo_f200-00_";
        string[] features = ["L_Brow_J", "R_Brow_J", "L_Eye_J", "R_Lid_J", "L_Mouth_J", "R_Mouth_J"];
        var (scene, crowd) = (Make(Woman, EModelCreator.Normal), Make(Woman, EModelCreator.ECS));
        Freeze(EAnimBase.EIdle, 0.1f);
        // Holds each place where the brow has been seen, beginning with the one before any mood.
        var brows = new HashSet<Vector3> { Brow() };
        foreach (var (mood, eyes) in (ReadOnlySpan<(string, string)>)[("smile", "smile"), ("anger", "narrow"), ("surprise", "wide")])
        {
            // For anger the brows play as_f_emo_f200-00_b_anger_01 and the eyes
            // as_f_emo_f200-00_e_narrow_01. The last frame stays, so there is a lasting face to
            // compare.
            models.ForEach(model => model.AnimHeadComp!.PlayManualClips(["", $"{face}b_{mood}_01", $"{face}e_{eyes}_01", $"{face}m_{mood}_01", ""], stayLastFrame: true));
            // Add is true only for a place not yet in the set, so this waits until the brow of the
            // crowd body has left all earlier places. Without it the old face of both bodies could
            // be compared and found alike.
            stage.Until(() => brows.Add(Brow()));
            AssertAlike(mood, features, (ZModelScenode)scene.HeadComp!.HeadScenode!, crowd.HeadComp!.HeadScenode!);
        }

        Vector3 Brow() => BoneOf(crowd.HeadComp!.HeadScenode!, features[0]).Position;
    }

    [Fact]
    public void They_carry_things_in_the_same_places()
    {
        EAttrModelType[] places = [EAttrModelType.EModelCMountWeaponR, EAttrModelType.EModelCMountWeaponL, EAttrModelType.EModelCMountBack, EAttrModelType.EModelCMountTail];
        var (scene, crowd) = (Make(Woman, EModelCreator.Normal), Make(Woman, EModelCreator.ECS));
        Freeze(EAnimBase.EIdle, 0.1f);
        Carry("tmplets/sword");
        stage.Pass(0.5f);
        foreach (var place in places)
        {
            var (one, other) = (BoneOf(scene.MountComp!.GetModelScenode(place)!, ""), BoneOf(crowd.MountComp!.GetModelScenode(place)!, ""));
            // The binders were bound just above; two frames pass before their places are read.
            stage.Frames(2);
            Assert.True((one.Position - other.Position).Length < Millimetre && Quaternion.Angle(one.Rotation, other.Rotation) < 1, $"{place}: {other.Position} instead of {one.Position}");
            // Two things lying at the wrong place together would pass the comparison above, so the
            // thing must also be 0.3 to 2 away from where its bearer stands.
            Assert.InRange((other.Position - crowd.GetAttrGoPosition()).Length, 0.3f, 2);
        }
        // Weapons of others are plainer.
        Assert.All(models, model => Assert.InRange(VerticesAt(model, EAttrModelType.EModelCMountWeaponR), 1, VerticesAt(model, EAttrModelType.EModelCMountBack) - 1));
        Carry("");

        static int VerticesAt(ZModel model, EAttrModelType place) => model.MountComp!.GetModelScenode(place)!.GetMesh()!.VertexCount;

        void Carry(string thing)
        {
            foreach (var model in models)
                foreach (var place in places)
                    model.SetAttr(place, thing);
            // Waits for both directions: a scenode at each place of each model after something was
            // given, and none at any place after it was taken away.
            stage.Until(() => models.All(model => places.All(place => model.MountComp!.GetModelScenode(place) != null == (thing != ""))));
        }
    }

    [Fact]
    public void They_turn_their_heads_and_shut_their_eyes()
    {
        var model = Make(Woman, EModelCreator.ECS);
        var head = BoneOf(model.ModelGoComp!, "Head_J");
        stage.Pass(0.2f);
        // A copy of the rotation at this moment, whereas the binder goes on following the bone and
        // gives the turned head below.
        var ahead = head.Rotation;
        model.AnimLookAtComp!.Enabled = true;
        // The target is set only once the component has finished loading.
        stage.Until(() => model.AnimLookAtComp.IsLoadFinished);
        model.AnimLookAtComp.SetLookAt(new Vector3(2, 1.5f, 2), true);
        stage.Pass(2);
        // Less than 10 degrees would hardly be a turn, and more than 60 is further than a head
        // should go.
        Assert.InRange(Quaternion.Angle(ahead, head.Rotation), 10, 60);

        var lid = BoneOf(model.HeadComp!.HeadScenode!, "L_Eye_J");
        stage.Pass(0.1f);
        // Shutting is measured against the open eye of the same body: with an open scale of 1, the
        // shut one may be 0.3 at most.
        var open = lid.Scale.Y;
        ZModelHelper.PlayFacialByEmoteId(model, 1);
        stage.Pass(0.6f);
        Assert.InRange(lid.Scale.Y / open, 0, 0.3f);
    }

    [Fact]
    public void Their_lips_follow_their_voices()
    {
        const int talk = 4;
        var model = Make(Gardener, EModelCreator.ECS);
        var mouth = BoneOf(model.HeadComp!.HeadScenode!, "Mouth_J");
        model.SetAttrEmoteInfo(talk, dialogMode: true);
        model.SetAttrLipData(bakeDataAddr: "9101");
        var heights = new List<float>();
        // One sample a frame for 150 frames, because no single moment shows speech. A mouth held
        // at one scale gives a ratio of 1 and fails; one that goes between 1 and 1.6 passes.
        for (var frame = 0; frame < 150; frame++)
        {
            stage.Frames(1);
            heights.Add(mouth.Scale.Y);
        }
        Assert.True(heights.Max() > 1.5f * heights.Min(), $"between {heights.Min()} and {heights.Max()}");
    }

    [Fact]
    public void Their_coats_swing_alike()
    {
        const string coat = "L_CoatBack_J";
        // Binders of scene bodies see bones before they swing.
        var scene = ((ModelGoComp)Make(Woman, EModelCreator.Normal).ModelGoComp!).UGo!.GetComponent<ZDynamicBone>()!.Chains.ToArray().Single(chain => chain.ChainName == coat).m_Root!;
        var crowd = BoneOf(Make(Woman, EModelCreator.ECS).ModelGoComp!, coat);
        // Both coats come to rest first, as the rotation read next is the zero from which the
        // swing is measured.
        stage.Pass(1);
        var (hanging, last) = (scene.Rotation, scene.Rotation);
        float most = 0, apart = 0;
        // The bodies go 0.2 a frame from Z 5 to 15, which they reach at frame 50, and stand there
        // for the other half, so that both the start and the stop make the coats swing.
        for (var frame = 0; frame < 100; frame++)
        {
            // Off with a jerk, and to a stop again.
            models.ForEach(model => model.SetAttrGoPosition(new(3, 1000, 5 + Math.Min(frame, 50) * 0.2f)));
            stage.Frames(1);
            most = MathF.Max(most, Quaternion.Angle(hanging, scene.Rotation));
            // Those of the crowd come a frame later.
            apart = MathF.Max(apart, MathF.Min(Quaternion.Angle(last, crowd.Rotation), Quaternion.Angle(scene.Rotation, crowd.Rotation)));
            // Set after the comparison, so that in the next turn it still holds the frame before.
            last = scene.Rotation;
        }
        // A coat that hangs still would make the next check worthless, so it must swing by at
        // least 3 degrees. With a swing of 30 the two may be less than 10 apart.
        Assert.InRange(most, 3, 90);
        Assert.True(apart < most / 3, $"{apart} degrees apart while they swing by {most}");
    }

    /// <summary>All but those that swing, and the one at which others look: it stays where the head was when the body came.</summary>
    static string[] SteadyBones(Scenode scene, ECSZModelScenode crowd)
    {
        // A body without dynamic bones gives an empty list, and then no bone is left out for
        // swinging.
        var loose = scene.GetComponent<ZDynamicBone>()?.Chains.ToArray().Select(chain => chain.m_Root!).ToArray() ?? [];
        var all = new List<Transform>();
        scene.GetComponentsInChildren(true, all);
        // What hangs below the root of a chain goes too, since it moves with the chain. Names are
        // made distinct because bones are looked up by name afterwards.
        return [.. all.Where(bone => bone.Name != "lookatface_point" && crowd.HasBoneTransform(bone.Name) && !Array.Exists(loose, bone.IsChildOf)).Select(bone => bone.Name).Distinct()];
    }

    static BoneTransformBinder BoneOf(IBindBoneTransformTarget body, string bone)
    {
        // Fails at once when the body does not know the bone. What is returned keeps following it,
        // so callers read Position or Rotation again whenever they need the present value.
        BoneTransformBinder binder = default;
        Assert.True(body.TryBindTransform(bone, ref binder));
        return binder;
    }

    ZModel Make(int id, EModelCreator creator)
    {
        // The place is set in the callback before creation, so the body never has to travel there,
        // which would stir its coat.
        var model = ZModelManager.Instance.GenerateModel(id, creatorType: creator, preCreateFunc: made => made.SetAttrGoPosition(new(3, 1000, 5)))!;
        models.Add(model);
        // Feet on uneven ground are another matter.
        model.AnimIKComp?.Enabled = false;
        stage.Until(() => model.Loaded);
        // Poses are compared whether or not the camera sees the bodies, so culling must not stop
        // the animation of either.
        model.AnimComp!.CullingMode = AnimatorCullingMode.AlwaysAnimate;
        model.AnimHeadComp?.CullingMode = AnimatorCullingMode.AlwaysAnimate;
        return model;
    }

    void Freeze(EAnimBase state, float time)
    {
        foreach (var model in models)
        {
            // The time is set before the state is played, and with the same values for every
            // model, so that all are held at the same point of the clip.
            model.AnimComp!.SetPersistTime(time);
            model.AnimComp.PlayBaseState(state, 0, new(0.3f, 0), -1, false, -1);
        }
    }

    /// <summary>Clips may still have to come.</summary>
    void AssertAlike(string what, string[] bones, ZModelScenode scene, IBindBoneTransformTarget crowd)
    {
        var ones = Array.ConvertAll(bones, bone => scene.TryGetTransform(bone, out var found) ? found! : throw new ArgumentException(bone));
        var others = Array.ConvertAll(bones, bone => BoneOf(crowd, bone));
        // Begins with all bones, so that at least one round of waiting and comparing takes place.
        var apart = bones;
        for (var tries = 0; tries < 10 && apart.Length > 0; tries++)
        {
            stage.Pass(0.1f);
            // Goes through all bones again each time, not just those still apart: the index must
            // fit both arrays, and a bone that agreed before may have moved away. Ten rounds of
            // 0.1 make a second at most.
            apart = [.. bones.Where((_, i) => (ones[i].Position - others[i].Position).Length >= Millimetre || (ones[i].LossyScale - others[i].Scale).Length >= 0.02f)];
        }
        Assert.True(apart.Length == 0, $"{what}: {string.Join(", ", apart.Select(bone => $"{bone} at {others[Array.IndexOf(bones, bone)].Position} instead of {ones[Array.IndexOf(bones, bone)].Position}"))}");
    }
}
