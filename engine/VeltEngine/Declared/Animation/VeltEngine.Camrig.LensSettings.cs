/*
 * Groups lens values in a struct; a default one has zero field of view and clip distances, so fill
 * it before use.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

[Serializable] public struct LensSettings { public float FieldOfView, OrthographicSize, NearClipPlane, FarClipPlane, Dutch; public RigLensMode ModeOverride; public GateFitMode GateFit; public float FocusDistance; }
