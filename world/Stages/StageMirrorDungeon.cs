/*
 * Runs mirror dungeons with camera input and the shadow mask active.
 */
namespace Orvex;

public sealed class StageMirrorDungeon() : StageWithCamera(EStageType.MirrorDungeon);
