/*
 * Lists bones by name in a data asset; the list starts empty, not null.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine;

public sealed class BodyMask : DataAsset { public List<string> Bones = []; }
