/*
 * Compares long values with the exact operators of its base class.
 */
namespace Orvex.ZAi;

public sealed class ClientInt64Comparison : ClientNumberComparison<long>;
