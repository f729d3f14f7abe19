/*
 * Has the imposter pass capture a tree into an atlas of three by three views and checks that each
 * view is filled to a fair part. The test hands the tree to the pass, raises its flag, lets frames
 * go by until the pass has lowered it, and then counts the bright pixels of each ninth.
 */
using DAraz;
using Engine.Tests;
using Halvor.Rendering;
using VeltEngine;
using ZResource;

namespace Grade.Tests;

partial class FigureTests
{
    /// <summary>Each ninth of the picture shows the whole tree, and some of what is round it.</summary>
    [Fact]
    public void A_tree_is_captured_from_nine_sides()
    {
        using var stage = new Stage().Player();
        var tree = new Scenode("oak");
        tree.AddComponent<MeshFilter>().SharedMesh = Load<Mesh>("lands/world/props/oak/oak_lod0");
        tree.AddComponent<MeshRenderer>().SharedMaterials = [Load<Material>("lands/solid")];
        var capture = ZImposterBakePass.Instance!;
        capture.Init(tree, default, forceUpdate: true, useCustomBounds: false);
        ZImposterBakePass.s_genMesh = true;
        // The flag falls during the frames that are stepped here; the atlas is read only after
        // that.
        stage.Until(() => !ZImposterBakePass.s_genMesh);
        var picture = StoredPicture.Read(capture.GetAtlasRT(AtlasType.Albedo)!);
        VeltObject.Destroy(tree);

        var covered = new int[9];
        var pixels = picture.GetPixels<Color32>();
        // Rounded up so that the last pixel stays in the third part: with a width of 256 a part is
        // 86 and 255 / 86 is 2, whereas 255 / 85 would be 3 and point beyond the row.
        var part = picture.Width / 3 + 1;
        for (var i = 0; i < pixels.Length; i++)
            if (pixels[i].R + pixels[i].G + pixels[i].B > 60)
                covered[i % picture.Width / part + i / picture.Width / part * 3]++;
        // Below a tenth a view is as good as empty; above seven tenths there is too little left
        // round the tree.
        Assert.All(covered, count => Assert.InRange((double)count / (part * part), 0.1, 0.7));

        T Load<T>(string address) where T : VeltObject
        {
            // The task is polled between frames and not waited for, as the stage has to go on
            // stepping while it loads.
            var loading = ZResLoader.Instance.LoadAssetAsync<T>(address, ZCancelSource.NeverCancelToken).AsTask();
            stage.Until(() => loading.IsCompleted);
            return loading.Result!;
        }
    }
}
