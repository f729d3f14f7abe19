/*
 * Asset mapping HumanBone values to strings, with a bottom height per foot.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine;

public sealed class HumanMap : DataAsset { public Dictionary<HumanBone, string> Bones = []; public float LeftFeetBottomHeight, RightFeetBottomHeight; }
