/*
 * Wraps the quaternion operations for separate floats, writing each result back into the
 * arguments.
 */
#include "foundation/geometry/QuaternionUtil.h"

#include <tuple>

#include "engine/maths/Quaternion.h"

void QuaternionUtil::Euler(float& x, float& y, float& z, float& w) {
    // Computed completely before the assignment, because x, y and z are both input and output.
    const Quaternion turn = Quaternion::Euler(x, y, z);
    std::tie(x, y, z, w) = std::tie(turn.x, turn.y, turn.z, turn.w);
}

void QuaternionUtil::MultiplyV3(float qx, float qy, float qz, float qw, float& vx, float& vy, float& vz) {
    const Vector3 turned = Quaternion{qx, qy, qz, qw} * Vector3{vx, vy, vz};
    std::tie(vx, vy, vz) = std::tie(turned.x, turned.y, turned.z);
}
