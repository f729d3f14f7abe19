/*
 * Runs the city with camera input and the shadow mask active.
 */
namespace Orvex;

public sealed class StageCity() : StageWithCamera(EStageType.City);
