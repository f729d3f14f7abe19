/*
 * Runs the open world with camera input, but with the shadow mask off.
 */
namespace Orvex;

public sealed class StageWild() : StageWithCamera(EStageType.Wild);
