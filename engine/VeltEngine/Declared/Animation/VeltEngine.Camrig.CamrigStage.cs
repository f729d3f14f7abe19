#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

// stages; every further kind is a settings class with the fields of its control record
public abstract class CamrigStage : Behaviour { public abstract RigStage Stage { get; } }
