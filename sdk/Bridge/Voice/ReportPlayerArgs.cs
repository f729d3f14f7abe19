/*
 * Carries the outcome of ReportPlayer, with a code and optional details.
 */
namespace Halvor.Plugins;

public readonly record struct ReportPlayerArgs(bool IsSucc, int Code, string? Info);
