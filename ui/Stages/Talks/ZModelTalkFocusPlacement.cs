/*
 * Finds where the wanted screen height lies at the speaker's distance, then lowers the body by the
 * height of its head so that the face comes there.
 */
using Orvex.ZGame;
using VeltEngine;
using Weftwright.Logic;

namespace Orvex.ZUi;

/// <summary>Shows a face large, at a height of the screen.</summary>
public sealed class ZModelTalkFocusPlacement : ZModelTalkBasePlacement
{
    public override Vector3 GetModelPos(ZModel model, SpeakerPosition posEnum, Vector3 customOffset)
    {
        var (eye, place) = (Eye.Transform, PlaceOf(posEnum));
        // Here place.Y is a share of the screen's height, not a distance from the camera as in
        // ZModelTalkClampPlacement.
        var face = Eye.ScreenToWorld(new Vector3(Screen.Width * 0.5f, Screen.Height * place.Y, place.Z));
        var head = model.ModelGoComp is { } body ? MathF.Abs(body.HeadPos.Y - body.Position.Y) : 0;
        // Before expects heights relative to the camera: for a face at 0.2 and a head 1.5 above
        // the body's origin, the body goes to -1.3.
        return Before(eye, place.X + customOffset.X, eye.InverseTransformPoint(face).Y - head + customOffset.Y, place.Z);
    }
}
