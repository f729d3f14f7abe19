/*
 * Turns a timeline clip into a playable whose behaviour holds this shot and looks up its camera
 * once the clip starts to play.
 */
using VeltEngine.Timeline;

namespace VeltEngine.Camrig;

/// <summary>What a camera sees for a while.</summary>
public sealed class CamrigShot : PlayableAsset
{
    public ExposedReference<CamrigCameraBase> VirtualCamera;

    public override ClipCaps Caps => ClipCaps.Blending;

    public override Playable CreatePlayable(PlayableGraph g, Scenode owner) => ScriptPlayable.Create(g, new ShotBehaviour { Shot = this });
}
