/*
 * Describes attack, sustain and decay by their times; sustain has no curve, and either curve may
 * be null.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

[Serializable] public struct Envelope { public KeyframeCurve? Attack, Decay; public float AttackTime, SustainTime, DecayTime; }
