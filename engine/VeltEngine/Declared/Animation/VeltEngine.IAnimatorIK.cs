/*
 * Callback contract for animator IK, invoked with a layer index.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine;

public interface IAnimatorIK { void OnAnimatorIK(int layerIndex); }
