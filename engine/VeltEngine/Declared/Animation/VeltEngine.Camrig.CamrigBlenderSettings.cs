/*
 * Keeps custom blends in a data asset; the array starts empty rather than null.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public sealed class CamrigBlenderSettings : DataAsset { public CustomBlend[] m_CustomBlends = []; }
