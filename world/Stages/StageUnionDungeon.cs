/*
 * Runs union dungeons with camera input and the shadow mask active.
 */
namespace Orvex;

public sealed class StageUnionDungeon() : StageWithCamera(EStageType.UnionDungeon);
