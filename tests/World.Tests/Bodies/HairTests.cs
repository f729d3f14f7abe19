/*
 * Checks that separate hair parts are joined into one mesh, which models with the same parts
 * share. Three models get their parts through the local Add and are compared with a stored
 * picture, then one of them changes to a whole hairstyle while another keeps the joined mesh.
 */
using DAraz.Pool.Collections;
using Engine.Tests;
using Orvex.ZGame;
using VeltEngine;
using static Orvex.ZGame.EAttrModelType;

namespace World.Tests.Bodies;

public class HairTests
{
    const int Man = 1, Woman = 2;

    [Fact]
    public void Hair_is_joined_from_a_front_a_back_and_locks_at_the_sides() => BodyStage.Run(stage =>
    {
        // The first and third model have the same body and the same parts, which the shared mesh
        // below depends on; the dye of the third must not give it a mesh of its own.
        var whole = Add(Woman, -0.25f, 25, "hair_front", "hair_back", "hair_side");
        Add(Man, 0.03f, -30, "hair_front", "hair_back", "");
        var dyed = Add(Woman, 0.3f, 150, "hair_front", "hair_back", "hair_side");
        var colors = ZList<Vector3>.Rent(1);
        colors.Add(new(0.25f, 0.55f, 0.75f));
        dyed.SetAttr(EModelCMountHairColor, colors);
        ZList.Return(ref colors!);
        stage.Camera.FieldOfView = 13;
        stage.Camera.Transform.Position = new Vector3(0, 1.55f, 3.2f);
        for (var i = 0; i < 40; i++)
            stage.Step();
        StoredPicture.Check("hair", stage.Look());

        // The same parts are joined once.
        Assert.Same(MeshOf(whole), MeshOf(dyed));
        whole.SetAttr(EModelHair, "tmplets/hair_short");
        // The new hair takes frames to load, so the test waits for its mesh by name before it
        // looks at the other model.
        stage.Until(() => MeshOf(whole)?.Name == "lod0");
        Assert.Equal("Hair Combined Mesh", MeshOf(dyed)!.Name);

        ZModel Add(int id, float x, float turn, string front, string back, string side)
        {
            var model = stage.Add(id, new(x, 0, 0), turn, created => created.SetAttr(EModelHairWearId, 0));
            model.SetAttr(EModelFrontHair, front);
            model.SetAttr(EModelBackHair, back);
            model.SetAttr(EModelDullHair, side);
            stage.Hold(model, "skeleton/idle", 0);
            return model;
        }

        // Yields null while a model has no hair scenode, so it can be polled during a load.
        static Mesh? MeshOf(ZModel model) => model.HairComp!.HairScenode?.GetMesh();
    });
}
