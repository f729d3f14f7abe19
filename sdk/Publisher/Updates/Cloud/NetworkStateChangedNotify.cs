using Orvex;

namespace Nimbra;

public delegate void NetworkStateChangedNotify(NetworkState state);
