#pragma once

#include <any>
#include <functional>
#include <map>
#include <span>
#include <stdexcept>
#include <string>

namespace THelper {

/// Calls methods of T by name. T lists the methods, which may be private:
///
///     static void ListMethods(InvokeHelper<T>::Methods& methods) { methods.Add("OnLogin", &T::OnLogin); }
///
/// Several threads may call `Invoke`, because the table does not change after construction.
template <class T>
class InvokeHelper {
public:
    using Arguments = std::span<const std::any>;

    class Methods {
    public:
        /// Adds the method, or replaces the one with the same name. Ignores names that do not begin with the
        /// constructor's `prefix`. `Invoke` needs the name without the prefix.
        template <class Returned, class... Parameters>
        void Add(std::string_view name, Returned (T::*method)(Parameters...)) {
            if (!name.starts_with(prefix_)) return;
            byName_[std::string(name.substr(prefix_.size()))] = [method](T& target, Arguments args) {
                if (args.size() != sizeof...(Parameters)) throw std::invalid_argument("wrong number of arguments");
                [&]<size_t... Index>(std::index_sequence<Index...>) {
                    (target.*method)(std::any_cast<std::remove_cvref_t<Parameters>>(args[Index])...);
                }
                (std::index_sequence_for<Parameters...>());
            };
        }

    private:
        friend InvokeHelper;

        std::string prefix_;
        std::map<std::string, std::function<void(T&, Arguments)>, std::less<>> byName_;
    };

    explicit InvokeHelper(std::string_view prefix) {
        methods_.prefix_ = prefix;
        T::ListMethods(methods_);
    }

    /// Returns false if the name is unknown. Throws if the arguments do not match, or if the method throws.
    bool Invoke(T& p, std::string_view func, Arguments args = {}) const {
        const auto found = methods_.byName_.find(func);
        if (found == methods_.byName_.end()) return false;
        found->second(p, args);
        return true;
    }

private:
    Methods methods_;
};

}  // namespace THelper
