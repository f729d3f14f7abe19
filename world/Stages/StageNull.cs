/*
 * Stands for no real scene; it counts as client-only and takes no camera input.
 */
namespace Orvex;

public sealed class StageNull() : StageBase(EStageType.Null);
