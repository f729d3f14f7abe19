/*
 * Checks how whole bodies look and whether they clean up after themselves. Two tests compare
 * looks, one with a stored picture and one by the attributes that a player's face data leads to.
 * The other two load, change and recycle many models in a random but seeded order, then expect the
 * managers to be empty and no renderer to be found. Each test has a stage of its own and moves
 * time on through it.
 */
using DAraz.Pool.Collections;
using Engine.Tests;
using Orvex;
using Orvex.ZGame;
using VeltEngine;
using Zproto;
using static Orvex.ZGame.EAttrModelType;

namespace World.Tests.Bodies;

public class BodyTests
{
    /// <summary>
    /// Model ids as the stage takes them; the crowd below draws from 1 to 6.
    /// </summary>
    const int Woman = 2, FestiveMan = 3, FestiveWoman = 4, Fox = 5, Troll = 6;
    const uint All = (uint)EModelRenderMask.All;

    [Fact]
    public void Bodies_wear_what_their_rows_and_attributes_say_and_can_be_dyed_fade_dissolve_and_flash() => BodyStage.Run(stage =>
    {
        // Poses are sampled at fixed times, so the picture does not depend on the frame in which a
        // model was ready.
        stage.Hold(stage.Add(Troll, new(-2.6f, 0, 0), 30), "moss_troll/attack", 0.4f);
        stage.Hold(stage.Add(Fox, new(-1.45f, 0, 0.6f), 60), "fox/run", 0.1f);
        // Clothes and trousers are dyed before the model is created, the hair only after it has
        // loaded, so the picture covers both ways.
        var dyed = stage.Add(Woman, new(-0.6f, 0, 0.5f), 20, model =>
        {
            Dye(model, EModelClothesColor, default, new(0.75f, 0.1f, 0.12f), new(0.95f, 0.9f, 0.8f), new(0.9f, 0.75f, 0.3f));
            Dye(model, EModelPantsColor, default, new(0.2f, 0.2f, 0.22f));
        });
        var mixed = stage.Add(FestiveMan, new(0.3f, 0, 0.5f), -25);
        mixed.SetAttr(EModelClothes, "male_top_traveller");
        var faded = stage.Add(FestiveWoman, new(1.2f, 0, 0.5f), -10);
        var dissolving = stage.Add(Woman, new(2f, 0, 0.5f), -30);
        var hit = stage.Add(FestiveMan, new(2.8f, 0, 0.5f), -40);
        foreach (var (model, clip, time) in new[] { (dyed, "walk", 0.2f), (mixed, "wave", 0.7f), (faded, "idle", 0), (dissolving, "idle", 1), (hit, "hit", 0.1f) })
            stage.Hold(model, $"skeleton/{clip}", time);
        Dye(dyed, EModelCMountHairColor, new Vector3(0.3f, 0.75f, 0.6f));
        faded.RenderComp!.SetDisappear(0.5f, All);
        dissolving.RenderComp!.SetDissolution(0.45f, new Color(1, 0.6f, 0.2f), All);
        hit.RenderComp!.SetBehit(0.8f, 1, new Color(1, 0.95f, 0.8f), Color.White, All);
        // Gives the managers 6 seconds of updates, so that what the effects load or build is there
        // before the picture is taken.
        for (var i = 0; i < 60; i++)
            stage.Step();
        StoredPicture.Check("bodies", stage.Look());
    });

    [Fact]
    public void Players_look_as_they_made_themselves() => BodyStage.Run(stage =>
    {
        const int shortHair = 2;
        // Created without Init, because the model id and the face data must be in place when Init
        // makes the model from them.
        var entity = (CharEnt)ZEntityCreator.CreateEntity(EntityUuid.OfEntity(EEntityType.EntChar, 7), EEntityType.EntChar, init: false)!;
        entity.ModelId = Woman;
        var face = FaceData.Rent();
        (face.FaceInfo, face.ColorInfo) = (MapField<int, int>.Rent(), MapField<int, IntVec3>.Rent());
        foreach (var (type, value) in new[] { (EFaceDataType.HairID, shortHair), (EFaceDataType.BodyHeight, 5000), (EFaceDataType.FaceShapeID, 0), (EFaceDataType.BeardID, 0) })
            face.FaceInfo.Add((int)type, value);
        entity.SetAttr(EAttrType.AttrFaceData, face);
        Assert.True(entity.Init());
        ZEntityMgr.Instance.AddEntity(entity);
        stage.Until(() => entity.Model!.Loaded);

        var model = entity.Model!;
        // A body height of 5000 arrives as a pinch height of 0.5, so the stored number counts
        // ten-thousandths. The beard with id 0 arrives as an empty address.
        Assert.Equal(("tmplets/hair_short", "ch_f_face_f200_00", "", 0.5f), (model.GetAttr<string>(EModelHair), model.GetAttr<string>(EModelHeadFace), model.GetAttr<string>(EModelHeadBeard),
            model.GetAttr<float>(EModelPinchHeight)));
        Assert.Equal(1.06f, ((ModelGoComp)model.ModelGoComp!).UGo!.Transform.Find("Root_J")!.LocalScale.Y, 3);
        // Tall people carry smaller weapons.
        Assert.Equal((1.06f, 0.9f), (MathF.Round(model.GetAttr<float>(EModelBodyScaleRatio), 3), MathF.Round(model.GetAttr<float>(EModelWeaponScale), 3)));
    });

    /// <summary>Some leave while they are still loading.</summary>
    [Fact]
    public void A_crowd_comes_and_goes_and_leaves_nothing_behind() => BodyStage.Run(stage =>
    {
        // Until the pools are full.
        Pass();
        // The first pass fills the pools, the second sets the measure. The third may find at most
        // a fifth more objects: after 1000 in the second, 1200 still pass. Growth with each pass
        // would break that.
        var pooled = Pass();
        Assert.InRange(Pass(), 1, pooled * 1.2);

        // Returns how many transforms exist, inactive ones included, once a crowd has come and
        // gone. Pooled objects are thus counted, which is what the caller compares.
        int Pass()
        {
            // The same seed in each pass gives the same models in the same order, so the counts of
            // two passes can be compared.
            var random = new Random(1);
            var present = new Queue<ZModel>();
            for (var i = 0; i < 100; i++)
            {
                present.Enqueue(stage.Begin(random.Next(1, 7), new(random.Next(-3, 4), 0, -random.Next(20)))!);
                // Up to four models begin between two frames, so some are recycled before they
                // have had a frame at all.
                if (i % 4 == 0)
                    stage.Step();
                // The limit is drawn anew at every check, from 5 to 29, so the crowd shrinks in
                // uneven bursts, oldest first.
                while (present.Count > random.Next(5, 30))
                    ZModelManager.Instance.RecycleModel(present.Dequeue());
            }
            foreach (var model in present)
                ZModelManager.Instance.RecycleModel(model);
            Wait.Until(() => Left() == (0, 0, 0), stage.Step, () => $"(models, meshes, textures) {Left()} become none");
            // Further frames after everything is gone, so that a load that comes late would still
            // show up in the checks below.
            for (var i = 0; i < 100; i++)
                stage.Step();
            Assert.Empty(VeltObject.FindAll<Renderer>());
            return VeltObject.FindAll<Transform>(includeInactive: true).Length;
        }

        static (int Models, int Meshes, int Textures) Left() =>
            (ZModelManager.Instance.ModelCount, ZModelMeshMgr.Instance.Meshes.Count, ZModelCombineTexMgr.Instance.Textures.Count);
    });

    /// <summary>Whatever loads when a look changes again must neither come late nor stay.</summary>
    [Fact]
    public void Looks_that_change_while_they_load_end_as_the_last_one_and_leave_nothing_behind() => BodyStage.Run(stage =>
    {
        string[] hair = ["tmplets/hair_long", "tmplets/hair_short"], outfits = ["traveller", "festival"], builds = ["female", "male"], faces = ["ch_f_face_f200_00", "ch_m_face_m100_00"];
        stage.Camera.Scenode.SetActive(false);
        var random = new Random(3);
        // Twelve models of the ids 1 to 4, in three rows of four. They are not awaited, so the
        // first changes hit models that are still loading.
        var models = Enumerable.Range(0, 12).Select(i => stage.Begin(1 + i % 4, new(i % 4, 0, -i / 4))).ToArray();
        for (var step = 0; step < 600; step++)
        {
            var model = models[random.Next(models.Length)];
            // Draws 0 to 5, and 5 has no case: such a turn changes nothing.
            switch (random.Next(6))
            {
                case 0: model.SetAttr(EModelHair, hair[random.Next(2)]); break;
                case 1: model.SetAttr(EModelClothes, $"{builds[random.Next(2)]}_top_{outfits[random.Next(2)]}"); break;
                case 2: model.SetAttr(EModelHeadFace, faces[random.Next(2)]); break;
                case 3: model.SetAttr(EModelInvisible, random.Next(2) == 0); break;
                case 4: model.SetAttr(EAttrModelType.EModelLod, random.Next(1, 5)); break;
            }
            // One turn in three on average passes without a frame, so several changes can pile up
            // on a model before it is updated.
            if (random.Next(3) > 0)
                stage.Step();
        }
        // Brings all to one known state: visible, at the nearest level set here, with long hair.
        // Without it the last random values would decide whether there is any hair to check.
        foreach (var model in models)
        {
            model.SetAttr(EModelInvisible, false);
            model.SetAttr(EAttrModelType.EModelLod, 1);
            model.SetAttr(EModelHair, hair[0]);
        }
        for (var i = 0; i < 100; i++)
            stage.Step();
        // The body object is named after the last part of the address, so the folder is left out
        // of the comparison.
        Assert.All(models, model => Assert.StartsWith("hair_long", ((ZModelScenode)model.HairComp!.HairScenode!).UGo!.Name));

        foreach (var model in models)
            ZModelManager.Instance.RecycleModel(model);
        stage.Until(() => (ZModelMeshMgr.Instance.Meshes.Count, ZModelCombineTexMgr.Instance.Textures.Count) == (0, 0));
        Assert.Empty(VeltObject.FindAll<Renderer>());
    });

    /// <summary>
    /// Wraps the colours in a rented list, as the attribute expects one. The list goes back to the
    /// pool right after it is set, so it must not be used here any longer.
    /// </summary>
    static void Dye(ZModel model, EAttrModelType part, params ReadOnlySpan<Vector3> colors)
    {
        var list = ZList<Vector3>.Rent(colors.Length);
        foreach (var color in colors)
            list.Add(color);
        model.SetAttr(part, list);
        ZList.Return(ref list!);
    }
}
