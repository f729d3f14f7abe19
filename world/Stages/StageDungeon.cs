/*
 * Runs dungeons with camera input and the shadow mask active.
 */
namespace Orvex;

public sealed class StageDungeon() : StageWithCamera(EStageType.Dungeon);
