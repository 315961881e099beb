#include "engine/time/system_clock.h"

#include <chrono>
#include <ctime>
#include <thread>

namespace Engine {
namespace {

std::int64_t TicksOf(clockid_t clock) {
    timespec now{};
    clock_gettime(clock, &now);
    return now.tv_sec * DateTime::TicksPerSecond + now.tv_nsec / 100;
}

class DeviceClock : public ClockSource {
public:
    // The boot clock: the usual steady one stops while the system sleeps.
    double Seconds() override { return double(TicksOf(CLOCK_BOOTTIME)) / DateTime::TicksPerSecond; }

    DateTime Utc() override { return {_epoch.ticks + TicksOf(CLOCK_REALTIME)}; }

    double UtcOffset(DateTime utc) override {
        using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, DateTime::TicksPerSecond>>;
        const auto time = std::chrono::floor<std::chrono::seconds>(Ticks(utc.ticks - _epoch.ticks));
        const std::time_t seconds = time.count();
        tzset();  // the device may have moved to another zone meanwhile
        std::tm local{};
        return localtime_r(&seconds, &local) ? double(local.tm_gmtoff) : 0;
    }

    void WaitUntil(double seconds) override {
        for (double left = seconds - Seconds(); left > 0; left = seconds - Seconds()) {
            std::this_thread::sleep_for(std::chrono::duration<double>(left));
        }
    }

private:
    const DateTime _epoch = DateTime::At(1970, 1, 1);
};

}  // namespace

std::shared_ptr<ClockSource> SystemClock() {
    static const auto clock = std::make_shared<DeviceClock>();
    return clock;
}

}  // namespace Engine
