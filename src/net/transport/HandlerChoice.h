#pragma once

#include <functional>
#include <memory>

#include "net/transport/IConnection.h"

namespace Net::Common {

/// Lets a server's registry create a handler for each new client.
template <class Registry>
class HandlerChoice : public std::enable_shared_from_this<Registry> {
public:
    using Connection = std::shared_ptr<IConnection>;
    using ConnectionFactory = std::function<Connection(std::shared_ptr<IHandlerMessage>)>;

    /// Creates the message handler for a new client. Calls the factory with this handler, and returns the connection
    /// that the factory returns.
    using HandleConnFunc = std::function<Connection(const ConnectionFactory&)>;

    template <class T>
    static Connection HandleConnFunction(const ConnectionFactory& factory) {
        return factory(std::make_shared<T>());
    }

    std::shared_ptr<Registry> H(HandleConnFunc handleFunc) {
        handleConnFunc_ = std::move(handleFunc);
        return this->shared_from_this();
    }

    template <class T>
    std::shared_ptr<Registry> H() {
        return H(HandleConnFunction<T>);
    }

protected:
    Connection Choose(const ConnectionFactory& factory) const { return handleConnFunc_(factory); }

    /// Returns a callback that removes a closed connection from the registry, if the registry still exists.
    CloseCallback Remover() {
        return [weak = this->weak_from_this()](IConnection& closed) {
            if (const auto registry = weak.lock()) registry->Remove(closed);
        };
    }

private:
    HandleConnFunc handleConnFunc_;
};

}  // namespace Net::Common
