/*
 * Marks a model as being in a photo, with its ride model's id.
 */
namespace Orvex.ZGame;

public struct ModelAttrInPhotoComponent
{
    public bool Value;
    public long RideModelUuid;
}
