/*
 * Decides whether a stored call can still run and whether two are the same.
 */
#include "engine/base/callback.h"

namespace Engine {

StoredCall::StoredCall(const Referable* owner, const Function* function) : _owner(owner), _function(function) {}

StoredCall::operator bool() const { return _function && (!_function->isOwned || _owner) && !_keeper.IsGone(); }

bool StoredCall::operator==(const StoredCall& other) const {
    if (_function == other._function) return true;
    // A lambda's method is all zero, so separately made lambdas never match here.
    return _function && other._function && _owner == other._owner && _function->method != Method{} &&
           _function->method == other._function->method;
}

}  // namespace Engine
