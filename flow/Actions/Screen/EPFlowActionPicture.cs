/*
 * Has the flow show or hide a picture, with a fade if the record says so; without a record it
 * merely finishes.
 */
namespace Weftwright.Logic;

public partial class EPFlowActionPicture
{
    public override void OnEnter()
    {
        base.OnEnter();
        if (pictureRes?.actionType == EPictureActionType.ShowPicture)
            CurrentFlow!.ShowPicture(pictureRes.pictureId, pictureRes.isFade);
        else if (pictureRes?.actionType == EPictureActionType.HidePicture)
            CurrentFlow!.HidePicture(pictureRes.pictureId, pictureRes.isFade);
        SetToFinish();
    }
}
