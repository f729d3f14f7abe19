/*
 * Stands a speaker at its configured distances from the camera, then corrects that place by what
 * the screen shows. Within first moves the body up or down until the top of its head lies in
 * HeadPosRange, then stretches the distance sideways with the screen's aspect. The caller's
 * vertical offset is added last, so the band does not limit it.
 */
using DAraz;
using Orvex.ZGame;
using VeltEngine;
using Weftwright.Logic;

namespace Orvex.ZUi;

/// <summary>Keeps heads within a band of the screen, and speakers apart on wide ones.</summary>
public sealed class ZModelTalkClampPlacement : ZModelTalkBasePlacement
{
    const float UsualAspect = 16 / 9f;

    public override Vector3 GetModelPos(ZModel model, SpeakerPosition posEnum, Vector3 customOffset)
    {
        var (eye, place) = (Eye.Transform, PlaceOf(posEnum));
        return Within(model, Before(eye, place.X + customOffset.X, place.Y, place.Z)) + eye.Up * customOffset.Y;
    }

    static Vector3 Within(ZModel model, Vector3 place)
    {
        var (camera, eye) = (Eye, Eye.Transform);
        var height = eye.Up * HeightOf(model);
        var top = camera.WorldToScreen(place + height);
        var range = QuestMgr.Instance.ModelTalkConfig?.HeadPosRange ?? new(0, 1);
        // The range is in shares of the screen's height: with 0.6 to 0.8 on 1000 pixels, a head at
        // 900 comes down to 800, one at 500 rises to 600, and one at 700 stays.
        var wanted = top.Y < range.X * Screen.Height ? range.X * Screen.Height : top.Y > range.Y * Screen.Height ? range.Y * Screen.Height : top.Y;
        if (wanted != top.Y)
            place = camera.ScreenToWorld(new Vector3(top.X, wanted, top.Z)) - height;
        // All stay as far away as they were.
        var aside = Vector3.Dot(place - eye.Position, eye.Right);
        // At 16:9 this adds nothing; at 32:9, twice as wide, a speaker 0.5 to the right ends up 1
        // to the right.
        return place + eye.Right * (aside * ((float)Screen.Width / Screen.Height / UsualAspect - 1));
    }

    static float HeightOf(ZModel model)
    {
        if ((model.ModelGoComp as ModelGoComp)?.Body?.Skin is not { } skin || !skin)
        {
            ZDebug.LogError("[ZModelTalkClampPlacement] modelId = " + model.GetAttr<int>(EAttrModelType.EModelID) + " renderer is null");
            return 0;
        }
        return skin.SharedMesh is { } mesh ? mesh.Bounds.Size.Y * (model.PinchComp?.PinchHeight ?? 1) : 0;
    }
}
