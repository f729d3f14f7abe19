/*
 * Compares int values with the exact operators of its base class.
 */
namespace Orvex.ZAi;

public sealed class ClientIntComparison : ClientNumberComparison<int>;
