/*
 * Checks that a model survives parts that cannot be loaded, and that the log says which part it
 * was. The theory gives a finished model an unknown name for one part and expects its body mesh to
 * stay. The last test goes one level down and feeds MeshJoin and TextureJoin a mix of good and bad
 * entries, loads them with a shared turn, and counts the errors that Make logs.
 */
using DAraz;
using Data.Tests;
using Orvex.ZGame;
using static Orvex.ZGame.EAttrModelType;

namespace World.Tests.Bodies;

/// <summary>Parts that are missing or broken: the character appears without them, and one line of the log names them.</summary>
public class MissingPartTests
{
    const int Woman = 2;

    [Theory]
    [InlineData(EModelClothes)]
    [InlineData(EModelHair)]
    [InlineData(EModelCMountWeaponR)]
    [InlineData(EModelHeadFace)]
    [InlineData(EModelHeadNose)]
    public void A_name_that_nobody_knows_leaves_its_part_out(EAttrModelType part) => BodyStage.Run(stage =>
    {
        var model = stage.Add(Woman);
        var errors = LoggedErrors.During(() =>
        {
            model.SetAttr(part, "no_such_thing");
            for (var i = 0; i < 30; i++)
                stage.Step();
        });
        // Exactly one error in thirty steps: a failed part is not tried and reported again in each
        // frame.
        Assert.Contains("no_such_thing", Assert.Single(errors));
        Assert.NotNull(model.ModelGoComp!.ModelScenode!.GetMesh());
    });

    [Fact]
    public void There_is_no_model_of_an_unknown_kind() => BodyStage.Run(stage =>
        Assert.Contains("999999", Assert.Single(LoggedErrors.During(() => Assert.Null(ZModelManager.Instance.GenerateModel(999999))))));

    [Fact]
    public void What_lacks_a_mesh_bones_or_a_fitting_texture_is_left_out() => BodyStage.Run(stage =>
    {
        // An address under which nothing can be loaded; it takes the place of a mesh, of bones and
        // of a texture below.
        const uint missing = 1;
        var names = ZModelStringPool.Instance;
        // These lookups supply real addresses, so the entries for the clothes are good and the
        // others fail for the one reason they are given.
        Assert.True(names.GetMeshLODAddressAndBoneAddress(names.GetNameRuntimeHash("female_top_festival"), Orvex.EModelLod.ELod0, out var top, out var bones));
        Assert.True(names.GetTextureConf(names.GetNameRuntimeHash("female_top_festival"), true, out _, out var cloth, out _));
        var turn = new LoadTurns().Begin();

        // The clothes are complete, the pants lack their mesh and the shoes their bones. The order
        // matters because the errors are compared by index.
        using var meshes = new MeshJoin("test", [new(EModelClothes, 1, top, bones), new(EModelPants, 2, missing, bones), new(EModelShoes, 3, top, missing)]);
        stage.Finish(meshes.Load(turn));
        ModelMeshData? body = null;
        var errors = LoggedErrors.During(() => body = meshes.Make());
        Assert.Equal(2, errors.Length);
        Assert.Contains(nameof(EModelPants), errors[0]);
        Assert.Contains(nameof(EModelShoes), errors[1]);
        Assert.NotNull(body!.CombinedMesh);
        // The result of Make has an owner of its own: it is released here, apart from the join,
        // which the using disposes.
        body.Release();

        // The pants have no texture at all. The shoes name the same cloth as the clothes, which
        // does load, but it does not fit the place they ask for, so they are left out as well.
        using var textures = new TextureJoin("test", 1024, false, [new(EModelClothes, 0, cloth, 0, 0, 4, 4), new(EModelPants, 0, missing, 4, 0, 4, 4), new(EModelShoes, 1, cloth, 0, 0, 8, 8)]);
        stage.Finish(textures.Load(turn));
        errors = LoggedErrors.During(() => textures.Make().Release());
        Assert.Equal(2, errors.Length);
        Assert.Contains(nameof(EModelPants), errors[0]);
        Assert.Contains(nameof(EModelShoes), errors[1]);
    });
}
