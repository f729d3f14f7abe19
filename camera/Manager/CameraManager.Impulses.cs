/*
 * Turns a recorded blow into an impulse event that the ImpulseManager plays. GenerateImpulse picks
 * the direction and strength, copies the settings of the definition and registers the event;
 * LegacySignalSource then supplies the shake for each moment, scaled by that strength.
 */
using DAraz;
using Orvex.Utility;
using VeltEngine;
using VeltEngine.Camrig;

namespace Orvex.ZGame;

// Blows that are felt the more the nearer they are.
partial class CameraManager
{
    const float MostOffset = 1000;

    public float GetImpulseManagerCurrentTime() => ImpulseManager.Instance.CurrentTime;

    /// <returns>Null when the player wants none, or the record tells of none.</returns>
    public ImpulseEvent? GenerateImpulse(CameraImpulseData? impulseData, Vector3 position)
    {
        if (!IsOn(EnumSettingID.PulseScreen))
            return null;
        if (impulseData?.Share is not { } share)
        {
            ZDebug.LogError("impulseData is null");
            return null;
        }
        if (share.impulseDefinition is not { } definition)
        {
            ZDebug.LogError("impulseDefinition is null");
            return null;
        }
        var body = ZEntityMgr.Instance.PlayerEnt?.Model?.ModelGoComp;
        // Only logged: the blow goes on with the velocity of the record.
        if (body is null)
            ZDebug.LogError("player is null");
        // The direction towards the player has length 1, so its strength comes from AmplitudeGain
        // alone, whereas share.velocity brings its own length.
        var velocity = body is not null && share.useRelateDir ? (body.LookAtPos - position).Normalized : share.velocity;
        var impulse = ImpulseManager.Instance.NewEvent();
        impulse.Envelope = definition.Envelope;
        // A harder blow fades more slowly, by the square root: a length of 4 doubles the decay
        // time, and 0.25 halves it.
        if (definition.Envelope.ScaleWithImpact)
            impulse.Envelope.DecayTime *= MathF.Sqrt(velocity.Length);
        (impulse.Signal, impulse.Position) = (new LegacySignalSource(definition, velocity), position);
        (impulse.Radius, impulse.DissipationDistance, impulse.PropagationSpeed) = (definition.Radius, definition.DissipationDistance, definition.PropagationSpeed);
        (impulse.DirectionMode, impulse.Channel, impulse.DissipationMode) = (definition.DirectionMode, definition.Channel, definition.DissipationMode);
        ImpulseManager.Instance.AddEvent(impulse);
        return impulse;
    }

    /// <summary>The signal of a definition, as strong as the blow.</summary>
    public sealed class LegacySignalSource(ImpulseDefinition def, Vector3 velocity) : ISignalSource
    {
        const int Loop = 1;

        /// <summary>
        /// Drawn once per impulse, between -1000 and 1000, so that endless signals don't all start
        /// alike. A signal with a duration starts at its beginning.
        /// </summary>
        readonly float m_StartTimeOffset = def.Randomize && def.RawSignal is not { SignalDuration: > 0 } ? (Random.Shared.NextSingle() * 2 - 1) * MostOffset : 0;

        public float SignalDuration => def.RawSignal?.SignalDuration ?? 0;

        public void GetSignal(float timeSinceSignalStart, out Vector3 pos, out Quaternion rot)
        {
            (pos, rot) = (default, Quaternion.Identity);
            if (def.RawSignal is not { } signal)
                return;
            var (time, duration, envelope) = (m_StartTimeOffset + def.FrequencyGain * timeSinceSignalStart, signal.SignalDuration, def.Envelope.Duration);
            // A signal of 2 s at time 5 is read at 1 when looped. Otherwise it is stretched over
            // the envelope: with 4 s, time 2 also reads 1. The 1e-4 guards the division.
            if (duration > 0)
                time = def.RepeatMode == Loop ? time % duration : envelope > 1e-4f ? time * duration / envelope : time;
            signal.GetSignal(time, out pos, out rot);
            // Scales the turn as well as the shift: at strength 2, a turn of 10 degrees becomes
            // 20, which needs the unclamped Slerp.
            var strength = velocity.Length * def.AmplitudeGain;
            (pos, rot) = (pos * strength, Quaternion.SlerpUnclamped(Quaternion.Identity, rot, strength));
        }
    }
}
