/*
 * Adds up a model's height from its renderers and stores two totals on the model, one that counts
 * headwear and one meant for the figure alone, both multiplied by PinchHeight.
 */
namespace Orvex.ZGame;

// How tall a model is follows from its pieces.
partial class RenderCompBase
{
    const float BodyHeight = ZGameConfig.MAX_NORMAL_HEIGHT, FaceHeight = ZGameConfig.FACE_HEIGHT, HeadWearShare = 0.15f;

    public void CalRenderHeight()
    {
        var (full, normal) = (0f, 0f);
        foreach (var mat in Renderers)
        {
            // A piece without a mesh adds nothing, so the sum has to be taken again once it has
            // one.
            if (mat?.ZModelScenode?.GetMesh() is not { } mesh || !mesh)
                continue;
            var height = mesh.Bounds.Size.Y;
            switch (mat.ModelRenderPart)
            {
                // Body and face count with fixed heights, whatever their meshes measure.
                case EModelRenderPart.Combine or EModelRenderPart.WpNpc:
                    (full, normal) = (full + BodyHeight, normal + BodyHeight);
                    break;
                case EModelRenderPart.Face or EModelRenderPart.WpNpcFace:
                    (full, normal) = (full + FaceHeight, normal + FaceHeight);
                    break;
                case EModelRenderPart.Npc or EModelRenderPart.Monster or EModelRenderPart.Simple:
                    // These count with their mesh's height, and both totals are made equal at this
                    // point.
                    full = normal = full + height;
                    break;
                case EModelRenderPart.HeadWear:
                    // A hat 0.4 high adds 0.06 to the full height and nothing to the normal one.
                    full += height * HeadWearShare;
                    break;
            }
        }
        var pinch = PinchHeight;
        Model.SetAttrGoHeight(full * pinch);
        Model.SetAttrGoNormalHeight(normal * pinch);
    }
}
