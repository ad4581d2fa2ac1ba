# C++23 is needed for one thing: flows written as lambdas own their captures, [=](this auto) -> Task<>.
# Scores are 32-bit products that must agree on every machine, so fused multiply-add stays off.
set(compile_flags -std=c++2b -fcoro-aligned-allocation -ffp-contract=off -ffile-prefix-map=${CMAKE_SOURCE_DIR}=.)
separate_arguments(optimise_flags UNIX_COMMAND "${OPTIMISE}")
if(SANITIZE)
  list(APPEND optimise_flags -fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
endif()
add_compile_options(${compile_flags} ${optimise_flags} -Wall -Wextra -Wno-missing-designated-field-initializers
                    -Wno-deprecated-declarations -Wno-mismatched-tags)
add_link_options(${optimise_flags} -fuse-ld=lld)

# Depend mode saves a preprocessing run; the base folder makes other clones hit the same cache.
find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env CCACHE_DEPEND=1 CCACHE_BASEDIR=${CMAKE_SOURCE_DIR}
      CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_PCH_EXTSUM=1 ${CCACHE})
endif()

# Hot code that changes rarely is fast in every variant.
function(always_fast target)
  target_compile_options(${target} PRIVATE -O2)
endfunction()
