/*
 * Common base that lets layers and states be passed as nodes.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Playback;

public class PlayNode { }
