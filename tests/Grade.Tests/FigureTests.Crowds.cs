/*
 * Photographs bodies with a camera of its own, far above the land, and judges the pixels. One test
 * makes the same body by both creators, puts the same looks on it and compares the two pictures,
 * measured by how much of the picture the body fills. The other looks at clothed legs in ever
 * finer pictures and counts pixels that are too pale. Both switch the other cameras off first, and
 * destroy their own and switch the others on again before they assert.
 */
using DAraz.Pool.Collections;
using Engine.Tests;
using Orvex;
using Orvex.Utility;
using Orvex.ZAnim;
using Orvex.ZGame;
using VeltEngine;

namespace Grade.Tests;

partial class FigureTests
{
    const int Woman = 100004, Gardener = 7, Wolf = 20, Troll = 6;

    /// <summary>
    /// Worn in this order on one and the same model, and nothing here takes an earlier look off
    /// before the next. Both creators go through the same order, so their pictures stay comparable.
    /// </summary>
    static readonly (string Name, Action<ZModel> Wear)[] looks =
    [
        ("plain", static _ => { }),
        ("dyed", static model => Dye(model, EAttrModelType.EModelClothesColor, EAttrModelType.EModelCMountHairColor)),
        ("struck", static model => model.RenderComp!.SetBehit(0.8f, 1, new(1, 0.95f, 0.8f), Color.White, (uint)EModelRenderMask.All)),
        ("faded", static model => model.RenderComp!.SetDisappear(0.5f, (uint)EModelRenderMask.All)),
    ];

    /// <summary>Whether a body is drawn for itself or with many others: nobody sees a difference.</summary>
    [Theory]
    [InlineData(Woman)]
    [InlineData(Gardener)]
    [InlineData(Wolf)]
    [InlineData(Troll)]
    public void Bodies_look_the_same_in_a_crowd(int id)
    {
        // A share of the body, not of the picture: if the body changes 0.05 of the empty picture,
        // the two creators may differ in less than 0.005 of it.
        const double mostDifferent = 0.1;
        // The player breathes far away.
        var feet = new Vector3(30, 1000, 30);
        using var stage = new Stage().Player();
        // The list must be made at once. A lazy query would run again at the end, find these
        // cameras switched off and wake none of them.
        var others = VeltObject.FindAll<Camera>().Where(camera => camera.Enabled).ToList();
        others.ForEach(camera => camera.Enabled = false);
        var eye = new Scenode("eye").AddComponent<Camera>();
        (eye.Background, eye.CullingMask) = (new(0.45f, 0.55f, 0.6f), 1 << ZLayerUtils.LAYER_PLAYER | 1 << ZLayerUtils.LAYER_NPC | 1 << ZLayerUtils.LAYER_MONSTER);
        eye.Target = new RenderTexture(new RenderTextureDescriptor { Width = 240, Height = 240, Format = GraphicsFormat.R8G8B8A8_SRGB, DepthBits = 32 });
        var sun = eye.Scenode.AddComponent<Light>();
        (sun.Type, sun.Color, sun.Intensity) = (VeltEngine.LightType.Directional, new(1, 0.95f, 0.85f), 0.85f);
        // Pictures without a body, by distance. They are filled after the first creator's model is
        // gone, in time for the second creator, who divides by them.
        var empty = new Dictionary<float, Texture2D>();
        var pictures = new Dictionary<(string, float), Texture2D>();
        var differences = new List<string>();
        // Normal has to come first: its pictures and the empty ones are what the ECS round looks
        // up.
        foreach (var creator in (ReadOnlySpan<EModelCreator>)[EModelCreator.Normal, EModelCreator.ECS])
        {
            var model = ZModelManager.Instance.GenerateModel(id, creatorType: creator, preCreateFunc: made => made.SetAttrGoPosition(feet))!;
            model.AnimIKComp?.Enabled = false;
            stage.Until(() => model.Loaded);
            model.AnimComp!.CullingMode = AnimatorCullingMode.AlwaysAnimate;
            model.AnimComp.SetPersistTime(0.3f);
            model.AnimComp.PlayBaseState(EAnimBase.EIdle, 0, default, -1, false, -1);
            foreach (var (look, wear) in looks)
            {
                wear(model);
                stage.Pass(0.3f);
                foreach (var distance in (ReadOnlySpan<float>)[6, 20])
                {
                    // A body that is missing in the second round gives a share of 1. One that was
                    // not seen in the first makes the divisor 0, and the share infinite or not a
                    // number; the condition is written as "not less than" so that this counts as a
                    // difference too.
                    var picture = Shoot(distance);
                    if (creator == EModelCreator.Normal)
                        pictures.Add((look, distance), picture);
                    else if (StoredPicture.Difference(pictures[(look, distance)], picture, 24) / StoredPicture.Difference(empty[distance], pictures[(look, distance)], 24) is var share && !(share < mostDifferent))
                        differences.Add($"{look} at {distance} m: {share:P0} of the body");
                }
            }
            // The body must be gone before the empty pictures are taken, or they would hold it and
            // the divisor would shrink to nothing.
            ZModelManager.Instance.RecycleModel(model);
            foreach (var distance in (ReadOnlySpan<float>)[6, 20])
                empty[distance] = Shoot(distance);
        }
        VeltObject.Destroy(eye.Scenode);
        others.ForEach(camera => camera.Enabled = true);
        // Asserted last, so that the cameras are back even when bodies differ, and one message
        // names all the differences.
        Assert.True(differences.Count == 0, string.Join('\n', differences));

        // The angle shrinks as the distance grows: 30 degrees at 6 m and 9 degrees at 20 m both
        // show about 3.2 m of height, so one limit suits both distances.
        Texture2D Shoot(float distance)
        {
            // As large from afar.
            eye.FieldOfView = 180 / distance;
            eye.Transform.Position = feet + new Vector3(distance * 0.5f, 1.6f, distance * 0.87f);
            // Aims 1 m above the feet, from a camera that stands 1.6 m above them.
            eye.Transform.Rotation = Quaternion.LookRotation(feet + Vector3.Up - eye.Transform.Position, Vector3.Up);
            stage.Frames(3);
            return StoredPicture.Shrink(StoredPicture.Read(eye.Target));
        }
    }

    /// <summary>Nothing pale shines through, neither in pixels that hold much of a garment nor along edges.</summary>
    [Theory]
    [InlineData(EModelCreator.Normal)]
    [InlineData(EModelCreator.ECS)]
    public void Clothes_keep_their_colours_from_afar(EModelCreator creator)
    {
        var feet = new Vector3(30, 1000, 30);
        using var stage = new Stage().Player();
        var others = VeltObject.FindAll<Camera>().Where(camera => camera.Enabled).ToList();
        others.ForEach(camera => camera.Enabled = false);
        var eye = new Scenode("eye").AddComponent<Camera>();
        (eye.Background, eye.CullingMask, eye.FieldOfView) = (Color.Black, 1 << ZLayerUtils.LAYER_PLAYER, 6);
        // From 6 m away, 6 degrees show about 0.63 m of height: roughly from 0.39 m to 1.01 m
        // above the feet.
        eye.Transform.Position = feet + new Vector3(0, 0.7f, 6);
        eye.Transform.Rotation = Quaternion.LookRotation(-Vector3.Forward, Vector3.Up);
        var sun = eye.Scenode.AddComponent<Light>();
        (sun.Type, sun.Color, sun.Intensity) = (VeltEngine.LightType.Directional, Color.White, 0.85f);
        var model = ZModelManager.Instance.GenerateModel(Woman, creatorType: creator, preCreateFunc: made => made.SetAttrGoPosition(feet))!;
        stage.Until(() => model.Loaded);
        stage.Pass(0.3f);
        // Counted over all three sizes together; a single pale pixel in one of them fails the
        // test.
        var pale = 0;
        // At 8 pixels a side one pixel holds about 8 cm of the garment, at 240 less than 3 mm,
        // which brings out the edges. The sides are multiples of 8, so that three eighths of them
        // are whole rows: 3, 6 and 90.
        foreach (var side in (ReadOnlySpan<int>)[8, 16, 240])
        {
            eye.Target = new RenderTexture(new RenderTextureDescriptor { Width = side, Height = side, Format = GraphicsFormat.R8G8B8A8_SRGB, DepthBits = 32 });
            stage.Frames(3);
            // The rows read are the first three eighths of the pixels. Red above 60 leaves out the
            // black background and deep shade; then red 100 beside blue 110 is pale, since 100 is
            // more than 93.5, while red 70 beside blue 120 is still blue.
            var picture = StoredPicture.Read(eye.Target);
            // Below the hands there are only the blue trousers.
            foreach (var pixel in picture.GetPixels<Color32>()[..(side * (side * 3 / 8))])
                if (pixel.R > 60 && pixel.R > pixel.B * 0.85f)
                    pale++;
        }
        ZModelManager.Instance.RecycleModel(model);
        VeltObject.Destroy(eye.Scenode);
        others.ForEach(camera => camera.Enabled = true);
        Assert.Equal(0, pale);
    }

    /// <summary>
    /// Gives the same two colours, a green and a red, to each of the named parts.
    /// </summary>
    static void Dye(ZModel model, params ReadOnlySpan<EAttrModelType> parts)
    {
        var colors = ZList<Vector3>.Rent(2);
        colors.Add(new(0.2f, 0.75f, 0.5f));
        colors.Add(new(0.75f, 0.1f, 0.12f));
        foreach (var part in parts)
            model.SetAttr(part, colors);
        // The list is rented, so it goes back after the last part has been set and must not be
        // touched from then on.
        ZList.Return(ref colors!);
    }
}
