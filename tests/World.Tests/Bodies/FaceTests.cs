/*
 * Exercises the heads of character models on a test stage. One test lines up six models, lets
 * Dress give some of them parts and paint, and compares the rendered picture with a stored one.
 * Another reads the name of the mesh the head shows when the level attribute is set or left alone.
 * The last plays expressions through ZModelHelper and follows them in two places: the clip names
 * kept on the model and the height of an eye bone.
 */
using DAraz.Pool.Collections;
using Engine.Tests;
using Orvex.ZGame;
using VeltEngine;
using static Orvex.ZGame.EAttrModelType;

namespace World.Tests.Bodies;

public class FaceTests
{
    [Fact]
    public void Faces_are_made_of_parts_and_paint_and_carry_masks() => BodyStage.Run(stage =>
    {
        var models = new ZModel[6];
        for (var i = 0; i < models.Length; i++)
        {
            // The ids run 1, 2, 3, 4, 1, 2, so the last two models repeat the first two with
            // another look. Subtracting 2.5 centres the row: x goes from -0.5 to 0.5 and the turn
            // from -20 to 20.
            var model = models[i] = stage.Add(1 + i % 4, new(0.2f * (i - 2.5f), 0, 0), 8 * (i - 2.5f));
            stage.Hold(model, "skeleton/idle", 0);
            Dress(model, i);
        }
        stage.Camera.FieldOfView = 12;
        stage.Camera.Transform.Position = new Vector3(0, 1.56f, 3.2f);
        // Worn parts are asked for by name and need frames to arrive, so names and picture are
        // read after these steps.
        for (var i = 0; i < 40; i++)
            stage.Step();
        Assert.Equal(("bandana(Clone)", null, "glasses(Clone)"), (Worn(0, EModelCMountMouthWear), Worn(0, EModelCMountFaceWear), Worn(4, EModelCMountFaceWear)));
        StoredPicture.Check("faces", stage.Look());

        string? Worn(int i, EAttrModelType type) => ((HeadCMountComp)models[i].HeadCMountComp!).GetGo(type)?.Name;
    });

    [Fact]
    public void Villagers_have_a_body_and_a_head_of_one_mesh_each() => BodyStage.Run(stage =>
    {
        const int gardener = 7, coarser = 2;
        Assert.Equal("lod0", MeshOf(stage.Add(gardener)));
        // The attribute value 2 leads to the mesh called lod1, so the value and the number in the
        // mesh name differ by one.
        Assert.Equal("lod1", MeshOf(stage.Add(gardener, new(0.8f, 0, 0), prepare: model => model.SetAttr(EAttrModelType.EModelLod, coarser))));

        static string MeshOf(ZModel model) => ((ZModelScenode)model.HeadComp!.HeadScenode!).UGo!.GetComponent<SkinnedMeshRenderer>()!.SharedMesh!.Name;
    });

    [Fact]
    public void Expressions_use_the_clips_of_the_face_and_end() => BodyStage.Run(stage =>
    {
        const int woman = 2, shut = 1, unknown = 99;
        var model = stage.Add(woman);
        var eye = ((ZModelScenode)model.HeadComp!.HeadScenode!).UGo!.Transform.Find("face/L_Eye_J")!;

        ZModelHelper.PlayFacialByEmoteId(model, shut, 1);
        // Of the five clip slots the expression fills the third, index 2, and the clip name
        // carries the f200-00 of this model's eyes.
        Assert.Equal(["", "", "as_f_emo_f200-00_e_close_01", "", ""], model.GetAttr<AnimHeadData>(EModelAnimHeadState)!.headClips);
        // The expression was given a length of 1: at 0.5 the eye is still shut, at 1.5 it has
        // opened again.
        stage.Pass(0.5f);
        Assert.InRange(eye.LocalScale.Y, 0, 0.2f);
        stage.Pass(1);
        Assert.Equal(1, eye.LocalScale.Y, 2);

        ZModelHelper.PlayFacialByEmoteId(model, shut);
        // Without a length the expression holds, and an unknown id must not disturb it: a second
        // later the eye is still shut.
        ZModelHelper.PlayFacialByEmoteId(model, unknown);
        stage.Pass(1);
        Assert.InRange(eye.LocalScale.Y, 0, 0.2f);
        // Id 0 ends the held expression, and the eye is open well before the 3 given here has
        // passed.
        ZModelHelper.PlayFacialByEmoteId(model, 0, 3);
        stage.Pass(0.5f);
        Assert.Equal(1, eye.LocalScale.Y, 2);

        // Other eyes have clips of their own.
        ZModelHelper.PlayFacialByEmoteId(model, shut);
        model.SetAttr(EModelHeadEye, "ch_m_eye_m100_00");
        stage.Pass(0.2f);
        Assert.Equal("as_f_emo_m100-00_e_close_01", model.GetAttr<AnimHeadData>(EModelAnimHeadState)!.headClips[2]);
    });

    static void Dress(ZModel model, int look)
    {
        // Looks 2 and 3 have no case, so those models keep the face they were made with.
        switch (look)
        {
            case 0:
                model.SetAttr(EModelCMountMouthWear, "tmplets/bandana");
                break;
            case 1:
                model.SetAttr(EModelHeadTexEye_d, "ch_f_eye_02");
                model.SetAttr(EModelHeadTexEye_id, "ch_f_eye_02");
                model.SetAttr(EModelHeadEars, "ch_f_earrings_01");
                model.SetAttr(EModelHeadTexDecal, "characters/face/stripes");
                model.SetAttr(EModelFaceDecalData, new ModelFaceHandleData(false, new(0.25f, 0.55f, -0.15f, 20)));
                model.SetAttr(EModelDecalColor, new Vector3(0.2f, 0.4f, 0.9f));
                break;
            case 4:
                model.SetAttr(EModelCMountFaceWear, "tmplets/glasses");
                model.SetAttr(EModelSkinColor, new Vector3(0.62f, 0.42f, 0.3f));
                break;
            case 5:
                model.SetAttr(EModelCMountHeadWear, "tmplets/hat");
                model.SetAttr(EModelCMountArmBand, new ModelArmbandEffectData("ch_c_armband_bizhang", null, null));
                Set(model, EModelLEyeArrColor, new Vector3(0.9f, 0.3f, 0.2f));
                break;
        }
    }

    static void Set(ZModel model, EAttrModelType type, params ReadOnlySpan<Vector3> colors)
    {
        // Whoever rents the list returns it: after the Return below it belongs to the pool and
        // must not be touched here again.
        var list = ZList<Vector3>.Rent(colors.Length);
        foreach (var color in colors)
            list.Add(color);
        model.SetAttr(type, list);
        ZList.Return(ref list!);
    }
}
