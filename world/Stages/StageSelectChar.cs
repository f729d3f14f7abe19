/*
 * Runs character selection, a client-only stage without camera input.
 */
namespace Orvex;

public sealed class StageSelectChar() : StageBase(EStageType.SelectChar);
